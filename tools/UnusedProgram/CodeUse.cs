/*
 * Collects what compiled programs refer to, by reflection over their types and by decoding the
 * instructions of their methods. The public Read walks an assembly and passes each method and
 * constructor to the private one; both hand what they find to Use, which filters it and stores it.
 * Results add up over several calls, so all programs have to be read before Uses or Words can give
 * a full answer.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace UnusedProgram;

/// <summary>The members, types and words that the code of some programs uses.</summary>
internal sealed class CodeUse
{
    /// <summary>
    /// Only declared members, so that an inherited one is not read again for each derived type.
    /// </summary>
    public const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    private static readonly Dictionary<short, OpCode> codes = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    /// <summary>
    /// A metadata token is unique only within its module, so both are stored. A constructed type
    /// such as List&lt;int&gt; has the token of its definition and so counts for it.
    /// </summary>
    private readonly HashSet<(Module, int)> used = [];

    public HashSet<string> Words { get; } = [];

    public void Read(Assembly program)
    {
        foreach (var type in program.GetTypes())
        {
            if (type.IsEnum)
                Words.UnionWith(Enum.GetNames(type));   // texts are often named after them
            // An interface has no base type; Use ignores the null.
            foreach (var general in type.GetInterfaces().Append(type.BaseType))
                Use(general, type);
            foreach (var member in type.GetMembers(Own))
            {
                foreach (var attribute in member.CustomAttributes)
                    Use(attribute.AttributeType, type);
                if (member is FieldInfo field)
                    Use(field.FieldType, type);
                if (member is MethodBase method)
                    Read(method, type);
            }
        }
    }

    /// <summary>
    /// A property counts as used when any of its accessors is, and an event when something is added
    /// to it.
    /// </summary>
    public bool Uses(MemberInfo member) => member switch
    {
        PropertyInfo property => property.GetAccessors(nonPublic: true).Any(Uses),
        EventInfo happening => Uses(happening.AddMethod!),
        _ => used.Contains((member.Module, member.MetadataToken)),
    };

    private void Read(MethodBase method, Type owner)
    {
        foreach (var parameter in method.GetParameters())
            Use(parameter.ParameterType, owner);
        Use((method as MethodInfo)?.ReturnType, owner);
        // Abstract methods have no body, but the types in their signature have been counted by
        // now.
        if (method.GetMethodBody() is not { } body || body.GetILAsByteArray() is not { } code)
            return;
        foreach (var local in body.LocalVariables)
            Use(local.LocalType, owner);
        // Tokens in generic code can refer to type parameters, which are resolved only with these
        // arguments.
        var typeArguments = method.DeclaringType!.IsGenericType ? method.DeclaringType.GetGenericArguments() : null;
        var arguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (var at = 0; at < code.Length;)
        {
            // The byte 0xFE announces a code of two bytes. The table has these as negative
            // numbers: FE 01 is looked up as -511.
            var command = codes[code[at] == 0xFE ? (short)(0xFE00 | code[at + 1]) : code[at]];
            at += command.Size;
            if (command.OperandType == OperandType.InlineString)
                Words.Add(method.Module.ResolveString(BitConverter.ToInt32(code, at)));
            else if (command.OperandType is OperandType.InlineField or OperandType.InlineMethod or OperandType.InlineTok or OperandType.InlineType
                && method.Module.ResolveMember(BitConverter.ToInt32(code, at), typeArguments, arguments) is { } named)
                // A field that is only written does not count as used.
                Use(command == OpCodes.Stfld || command == OpCodes.Stsfld ? named.DeclaringType : named, owner, method);
            // Skips the operand, whose length must be exact, or the next bytes would be taken for
            // instructions. A switch holds a count and 4 bytes for each target: 3 targets take 16
            // bytes.
            at += command.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + (4 * BitConverter.ToInt32(code, at)),
                _ => 4,
            };
        }
    }

    // Use by the member itself does not count, nor does the use of a type by its own members.
    private void Use(MemberInfo? member, Type owner, MethodBase? by = null)
    {
        if (member is Type type)
        {
            // Arrays, pointers and references count as the type inside them, so int[][] becomes
            // int.
            while (type.HasElementType)
                type = type.GetElementType()!;
            // A List<Order> uses Order too. This comes before the check for the owner, so the
            // arguments count even if the type itself does not.
            foreach (var argument in type.GetGenericArguments().Where(argument => type.IsConstructedGenericType && !argument.IsGenericParameter))
                Use(argument, owner);
            // Goes outwards through the enclosing types, so what a nested type does with the type
            // around it does not count either.
            for (var outer = owner; outer != null; outer = outer.DeclaringType)
            {
                if (outer.MetadataToken == type.MetadataToken && outer.Module == type.Module)
                    return;
            }
            member = type;
        }
        else if (member != null)
        {
            // Whoever uses a member also uses its type, unless the user belongs to that type.
            Use(member.DeclaringType, owner);
            foreach (var argument in (member as MethodInfo)?.GetGenericArguments() ?? [])
                Use(argument.IsGenericParameter ? null : argument, owner);
        }
        // Types from signatures come without a method and pass. A method that only calls itself
        // stays unused.
        if (member != null && (by == null || member.MetadataToken != by.MetadataToken || member.Module != by.Module))
            used.Add((member.Module, member.MetadataToken));
    }
}
