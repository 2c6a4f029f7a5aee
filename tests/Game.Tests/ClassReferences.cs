using Mono.Cecil;

namespace Game.Tests;

/// <summary>
/// Finds which class of an assembly uses which other one, by reading its code. What lies within a class, such as its lambdas, counts as
/// the class itself. Constants and names leave no trace there.
/// </summary>
internal static class ClassReferences
{
    /// <summary>Returns each pair of classes once, with their full names.</summary>
    public static HashSet<(string User, string Used)> Read(string assemblyPath)
    {
        using var assembly = AssemblyDefinition.ReadAssembly(assemblyPath);
        return [.. from type in assembly.MainModule.GetTypes()
            from used in UsedBy(type).SelectMany(Parts)
            where used.Scope == assembly.MainModule
            let pair = (User: Outermost(type), Used: Outermost(used))
            where pair.User != pair.Used && pair.User[0] != '<' && pair.Used[0] != '<'   // names like these are made by the compiler
            select pair];
    }

    private static string Outermost(TypeReference type) => type.DeclaringType == null ? type.FullName : Outermost(type.DeclaringType);

    private static IEnumerable<TypeReference?> UsedBy(TypeDefinition type) =>
    [
        type.BaseType,
        .. type.Interfaces.Select(one => one.InterfaceType),
        .. type.Fields.Select(field => field.FieldType),
        .. type.CustomAttributes.Select(mark => mark.AttributeType),
        .. type.GenericParameters.SelectMany(one => one.Constraints).Select(one => one.ConstraintType),
        .. type.Methods.SelectMany(UsedBy),
    ];

    private static IEnumerable<TypeReference?> UsedBy(MethodDefinition method) =>
    [
        method.ReturnType,
        .. method.Parameters.Select(parameter => parameter.ParameterType),
        .. method.GenericParameters.SelectMany(one => one.Constraints).Select(one => one.ConstraintType),
        .. method.HasBody ? method.Body.Variables.Select(variable => variable.VariableType) : [],
        .. method.HasBody ? method.Body.Instructions.SelectMany(step => UsedBy(step.Operand)) : [],
    ];

    private static IEnumerable<TypeReference?> UsedBy(object? operand) => operand switch
    {
        GenericInstanceMethod called => [called.DeclaringType, .. called.GenericArguments],
        TypeReference type => [type],
        MemberReference member => [member.DeclaringType],
        _ => [],
    };

    // All types in a name: List<Dictionary<A, B[]>> consists of five.
    private static IEnumerable<TypeReference> Parts(TypeReference? type) => type switch
    {
        null or GenericParameter => [],
        GenericInstanceType made => [made.ElementType, .. made.GenericArguments.SelectMany(Parts)],
        TypeSpecification made => Parts(made.ElementType),
        _ => [type],
    };
}
