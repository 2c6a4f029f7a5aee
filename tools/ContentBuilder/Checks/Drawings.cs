/*
 * Reads each SVG file once from front to back, noting the ids it defines and the ids it refers to,
 * and compares the two only at the end of the file. A file that isn't well-formed XML gives one
 * fault at the line of the error, and the check goes on with the next file.
 */
using System.Xml;

namespace ContentBuilder.Checks;

/// <summary>Checks that every sprite can be read and contains the gradients and shapes that it refers to.</summary>
internal static class Drawings
{
    public static void Check(string folder, Faults faults)
    {
        foreach (var file in Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories))
        {
            try
            {
                CheckFile(file, faults);
            }
            catch (XmlException error)
            {
                faults.Add(new Place(file, error.LineNumber), error.Message);
            }
        }
    }

    private static void CheckFile(string file, Faults faults)
    {
        // References wait in a list with their lines, because a shape may use a gradient that is
        // defined further down.
        var (known, used) = (new HashSet<string>(), new List<(string Id, int Line)>());
        using var content = File.OpenRead(file);
        using var reader = XmlReader.Create(content);
        while (reader.Read())
        {
            for (var more = reader.MoveToFirstAttribute(); more; more = reader.MoveToNextAttribute())
            {
                // LocalName also catches href with a prefix, such as xlink:href. Both "#glow" and
                // "url(#glow)" are cut down to "glow", the form in which ids are stored.
                if (reader.Name == "id")
                    known.Add(reader.Value);
                else if (reader.LocalName == "href" || reader.Value.StartsWith("url(", StringComparison.Ordinal))
                    used.Add((reader.Value.Replace("url(", "", StringComparison.Ordinal).Trim('#', ')'), ((IXmlLineInfo)reader).LineNumber));
            }
        }
        foreach (var (id, line) in used.Where(one => !known.Contains(one.Id)))
            faults.Add(new Place(file, line), $"nothing in it has the id '{id}'");
    }
}
