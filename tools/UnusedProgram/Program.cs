/*
 * Loads the debug builds by reflection and gathers uses in two sets, one from the game's
 * assemblies and one from tests and tools. Types and members of the game are checked against the
 * first set and the content; the second only decides the label. Findings go through Print, which
 * fills found and newCount, so known.txt can be checked for needless entries only after members
 * and content are done.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;
using UnusedProgram;

// Prints what is not used anywhere. docs/architecture.md tells how to read the list. With "new" it only prints what ought to be used and is not in
// known.txt, and what known.txt names without need, and fails if there is anything.
var root = Path.GetFullPath(args[0]);
var isOnlyNew = args is [_, "new"];
// The second word is the key, so a blank line or a name listed twice ends the program with an
// exception.
var known = File.ReadLines(Path.Combine(root, "tools", "UnusedProgram", "known.txt")).Select(line => line.Split(' ')).ToDictionary(words => words[1], words => words[0]);
var found = new HashSet<string>();
var newCount = 0;
string[] game = ["Kova", "Testers", "Game", "Engine", "Zantor", "Sdk"];
var built = Directory.EnumerateFiles(Path.Combine(root, "artifacts", "bin"), "*.dll", SearchOption.AllDirectories)
    .Where(file => file.Contains("/debug/", StringComparison.Ordinal)).ToLookup(file => Path.GetFileNameWithoutExtension(file));
// Must be set before the first Load, so that references between the loaded assemblies are found in
// the same builds.
AssemblyLoadContext.Default.Resolving += (_, name) => Load(name.Name!);

var (own, others) = (new CodeUse(), new CodeUse());
foreach (var name in game)
    own.Read(Load(name)!);
foreach (var name in built.Select(program => program.Key).Where(name => name.EndsWith(".Tests", StringComparison.Ordinal) || Directory.Exists(Path.Combine(root, "tools", name))))
    others.Read(Load(name)!);

var content = new ContentUse(Path.Combine(root, "content"), own.Words);
foreach (var member in game.SelectMany(name => Load(name)!.GetTypes()).Where(type => !IsMade(type)).OrderBy(type => type.FullName).SelectMany(FindUnused))
    Print(others.Uses(member) ? "tests" : "nobody", member is Type type ? type.FullName! : $"{member.DeclaringType!.FullName}.{member.Name}");
foreach (var name in content.FindSprites().Concat(content.FindTexts()).Order(StringComparer.Ordinal))
    Print("content", name);
// This longer text is not a key of known, so Print counts it as new.
foreach (var name in known.Keys.Except(found).ToList())
    Print("nobody", $"{name} in known.txt: it is used, or no longer there");
foreach (var column in isOnlyNew ? [] : new TableUse(Path.Combine(root, "content")).Find())
    Print("tables", column);
return isOnlyNew && newCount > 0 ? 1 : 0;

void Print(string who, string what)
{
    found.Add(what);
    // The "or" belongs to the pattern, so known is asked for both words, while "tests" and
    // "tables" never raise newCount.
    var isNew = who is "nobody" or "content" && !known.ContainsKey(what);
    newCount += isNew ? 1 : 0;
    if (isNew || !isOnlyNew)
        Console.WriteLine($"{known.GetValueOrDefault(what, who),-8} {what}");
}

Assembly? Load(string name) => built[name].FirstOrDefault() is { } file ? AssemblyLoadContext.Default.LoadFromAssemblyPath(file) : null;

static bool IsMade(MemberInfo member) =>
    member.IsDefined(typeof(CompilerGeneratedAttribute)) || member.Name.Contains('<') || (member.DeclaringType is { } outer && IsMade(outer));

// Gives an unused type alone, without its members.
IEnumerable<MemberInfo> FindUnused(Type type)
{
    if (type == type.Assembly.EntryPoint?.DeclaringType)
        return [];
    if (!IsAsked(type))
        // Constants leave no trace in compiled code.
        return type.GetMembers(CodeUse.Own).All(member => member is FieldInfo { IsLiteral: true }) ? [] : [type];
    // Nested structs are sequential by default and skipped here; top-level ones go on to the
    // member check.
    if (type.IsEnum || type.IsExplicitLayout || type.IsLayoutSequential && type.IsNested || type.IsSubclassOf(typeof(Delegate)) || type.IsAssignableTo(typeof(Zantor.Tables.ITableRow)))
        return [];
    // A call through an interface names the interface's method, not its implementation.
    // GetInterfaceMap throws for a type that is itself an interface.
    var promised = type.IsInterface ? [] : type.GetInterfaces().SelectMany(general => type.GetInterfaceMap(general).TargetMethods).ToHashSet();
    // Accessors are left to their property or event. Nested types fall to the last case, as
    // GetTypes already lists them.
    return type.GetMembers(CodeUse.Own).Where(member => !IsMade(member) && !IsAsked(member) && member switch
    {
        MethodInfo method => !method.IsSpecialName && !IsPromised(method),
        PropertyInfo property => !property.GetAccessors(nonPublic: true).Any(IsPromised),
        EventInfo happening => !IsPromised(happening.AddMethod!),
        FieldInfo { IsLiteral: false } => true,
        _ => false,
    });

    // An override differs from its base definition and can be called through it. A dot marks an
    // explicit interface implementation.
    bool IsPromised(MethodInfo method) =>
        promised.Contains(method) || method.GetBaseDefinition() != method || method == method.Module.Assembly.EntryPoint || method.Name.Contains('.');
}

// Layouts bind members by their names. So a member also counts as used when any other word of the content is the same.
bool IsAsked(MemberInfo member) => own.Uses(member) || content.Says(member.Name);
