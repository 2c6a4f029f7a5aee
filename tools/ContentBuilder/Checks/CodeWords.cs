/*
 * Gathers the words of the given assemblies once, in the constructor, so that other checks can ask
 * whether the code names a key or which words begin with a prefix. Texts come from the metadata of
 * an assembly, names of types and enumeration values from reflection. FindPlace doesn't use that
 * set: it searches the source files, to give a fault a file and a line.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Runtime.CompilerServices;

namespace ContentBuilder.Checks;

/// <summary>Every word that occurs in the game's code: its texts, and the names of classes and of enumeration values.</summary>
internal sealed class CodeWords
{
    private readonly HashSet<string> words = [];

    public CodeWords(params Assembly[] assemblies)
    {
        foreach (var assembly in assemblies)
        {
            ReadTexts(assembly);
            foreach (var type in assembly.GetTypes())
            {
                words.Add(type.Name);
                if (type.IsEnum)
                    words.UnionWith(type.GetEnumNames());
            }
        }
    }

    public bool Contains(string word) => words.Contains(word);

    public IEnumerable<string> StartingWith(string start) => words.Where(word => word.StartsWith(start, StringComparison.Ordinal));

    public static Place FindPlace(string word)
    {
        foreach (var file in Directory.EnumerateFiles(SourceFolder(), "*.cs", SearchOption.AllDirectories))
        {
            var text = File.ReadAllText(file);
            if (text.IndexOf($"\"{word}\"", StringComparison.Ordinal) is >= 0 and var at)
                return new Place(file, text.AsSpan(0, at).Count('\n') + 1);
        }
        // A word that is only the name of a type or enumeration value may stand nowhere in quotes,
        // so the source folder itself serves as the place.
        return new Place(SourceFolder(), 1);
    }

    /// <summary>
    /// The compiler fills in the path of this source file, and three steps up from its folder lead
    /// to the one that holds src. Moving this file to another depth breaks the search.
    /// </summary>
    private static string SourceFolder([CallerFilePath] string tool = "") =>
        Path.GetFullPath(Path.Combine(Path.GetDirectoryName(tool)!, "..", "..", "..", "src"));

    private void ReadTexts(Assembly assembly)
    {
        using var file = new PEReader(File.OpenRead(assembly.Location));
        var texts = file.GetMetadataReader();
        // Offset 0 of the heap of user strings holds an empty entry, so the walk starts at 1.
        for (var next = MetadataTokens.UserStringHandle(1); !next.IsNil; next = texts.GetNextHandle(next))
            words.Add(texts.GetUserString(next));
    }
}
