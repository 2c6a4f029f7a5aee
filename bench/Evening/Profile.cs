/*
 * Turns methods found by reflection into a small library on disk. Add gives each method a handle
 * in the metadata, and Save writes a function that loads these handles one by one, then a second
 * function that points to the first. Types go through two methods that call each other: Describe
 * writes a type into a signature, and Refer returns the handle of a type, for which it may need
 * Describe again. All of them write into one shared metadata builder, so Save comes once, after
 * the last Add.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;

namespace Evening;

/// <summary>
/// The profile of generic methods for <c>crossgen2 --mibc</c>: a library without types. One of its functions mentions the methods, and the other,
/// <c>AssemblyDictionary</c>, tells for which of our libraries they are. It is written here because dotnet-pgo, which makes such profiles, is not on NuGet.
/// </summary>
internal sealed class Profile(string library)
{
    private readonly MetadataBuilder metadata = new();
    private readonly BlobBuilder code = new();
    /// <summary>
    /// Both dictionaries make sure that an assembly or a type is entered in the metadata once,
    /// however many signatures mention it.
    /// </summary>
    private readonly Dictionary<Assembly, EntityHandle> assemblies = [];
    private readonly Dictionary<Type, EntityHandle> types = [];
    private readonly List<EntityHandle> methods = [];

    public int Count => methods.Count;

    /// <summary>
    /// The method must belong to a type. The same method added twice is mentioned twice.
    /// </summary>
    public void Add(MethodBase method)
    {
        // Constructors cannot be asked for generic arguments, so the check comes first.
        var arguments = method.IsGenericMethod ? method.GetGenericArguments() : [];
        // The arguments of a generic type are part of the reference to that type, so a plain
        // method of List<int> is complete with this handle.
        EntityHandle handle = metadata.AddMemberReference(Refer(method.DeclaringType!), metadata.GetOrAddString(method.Name), DescribeSignature(method));
        // A generic method also needs its own arguments: the handle so far names the open method,
        // and the specification around it adds, for example, int.
        if (arguments.Length > 0)
        {
            var blob = new BlobBuilder();
            var list = new BlobEncoder(blob).MethodSpecificationSignature(arguments.Length);
            foreach (var argument in arguments)
                Describe(list.AddArgument(), argument);
            handle = metadata.AddMethodSpecification(handle, metadata.GetOrAddBlob(blob));
        }
        methods.Add(handle);
    }

    public void Save(string path)
    {
        var bodies = new MethodBodyStreamEncoder(code);
        var function = new InstructionEncoder(new BlobBuilder());
        foreach (var method in methods)
            Mention(function, method);
        var dictionary = new InstructionEncoder(new BlobBuilder());
        dictionary.LoadString(metadata.GetOrAddUserString(library + ";"));
        // The function with the methods has to be added first, because the dictionary mentions it
        // by the handle that AddFunction returns.
        Mention(dictionary, AddFunction(library, function));
        AddFunction("AssemblyDictionary", dictionary);

        var name = metadata.GetOrAddString(library);
        metadata.AddModule(0, name, metadata.GetOrAddGuid(Guid.NewGuid()), default, default);
        metadata.AddAssembly(name, new Version(1, 0), default, default, default, AssemblyHashAlgorithm.None);
        // Functions without a type belong to this one, which must be the first in the table. Its
        // methods start at number 1 and no other type follows, so it owns both functions.
        metadata.AddTypeDefinition(default, default, metadata.GetOrAddString("<Module>"), default, MetadataTokens.FieldDefinitionHandle(1), MetadataTokens.MethodDefinitionHandle(1));
        var file = new BlobBuilder();
        new ManagedPEBuilder(PEHeaderBuilder.CreateLibraryHeader(), new MetadataRootBuilder(metadata), code).Serialize(file);
        File.WriteAllBytes(path, file.ToArray());

        MethodDefinitionHandle AddFunction(string called, InstructionEncoder body)
        {
            // The body gets its end here, so everything it mentions has to be in it before the
            // call.
            body.OpCode(ILOpCode.Ret);
            var signature = new BlobBuilder();
            new BlobEncoder(signature).MethodSignature().Parameters(0, result => result.Void(), _ => { });
            return metadata.AddMethodDefinition(MethodAttributes.Public | MethodAttributes.Static, MethodImplAttributes.IL,
                metadata.GetOrAddString(called), metadata.GetOrAddBlob(signature), bodies.AddMethodBody(body), default);
        }

        static void Mention(InstructionEncoder body, EntityHandle method)
        {
            // Loading the token is what mentions the method; the pop takes it off the stack again,
            // so any number of mentions can follow each other.
            body.OpCode(ILOpCode.Ldtoken);
            body.Token(method);
            body.OpCode(ILOpCode.Pop);
        }
    }

    private BlobHandle DescribeSignature(MethodBase method)
    {
        var home = method.DeclaringType!;
        // A reference to a method of a constructed type must have the signature of the definition:
        // Add of List<int> takes the type's first parameter, not int. The token is the same for
        // both, so the module of the open type finds the definition by it.
        var definition = (home.IsGenericType ? home.GetGenericTypeDefinition() : home).Module.ResolveMethod(method.MetadataToken)!;
        var parameters = definition.GetParameters();
        var blob = new BlobBuilder();
        new BlobEncoder(blob)
            .MethodSignature(genericParameterCount: definition.IsGenericMethod ? definition.GetGenericArguments().Length : 0, isInstanceMethod: !definition.IsStatic)
            .Parameters(parameters.Length, out var result, out var list);
        // Constructors are no MethodInfo, so they are described as returning nothing, like void
        // methods.
        if (definition is MethodInfo { ReturnParameter: var returned } && returned.ParameterType != typeof(void))
            DescribeParameter(result.CustomModifiers(), result.Type, returned);
        else
            result.Void();
        foreach (var parameter in parameters)
        {
            var next = list.AddParameter();
            DescribeParameter(next.CustomModifiers(), next.Type, parameter);
        }
        return metadata.GetOrAddBlob(blob);
    }

    private void DescribeParameter(CustomModifiersEncoder modifiers, Func<bool, SignatureTypeEncoder> encode, ParameterInfo parameter)
    {
        // Modifiers stand before the type in a signature, so they are written before encode is
        // called.
        foreach (var modifier in parameter.GetRequiredCustomModifiers())
            modifiers.AddModifier(Refer(modifier), isOptional: false);
        var type = parameter.ParameterType;
        // The encoder takes by-reference as a flag, so only the type behind the reference is
        // described.
        Describe(encode(type.IsByRef), type.IsByRef ? type.GetElementType()! : type);
    }

    private void Describe(SignatureTypeEncoder encoder, Type type)
    {
        // The order of the cases matters: void* has to be caught before the other pointers,
        // because void is no type that could be described by itself. Dictionary<string, int[]>
        // becomes an instantiation with two arguments, of which the second is described as an
        // array and then as int.
        if (type.IsGenericMethodParameter)
            encoder.GenericMethodTypeParameter(type.GenericParameterPosition);
        else if (type.IsGenericTypeParameter)
            encoder.GenericTypeParameter(type.GenericParameterPosition);
        else if (type.IsSZArray)
            Describe(encoder.SZArray(), type.GetElementType()!);
        else if (type == typeof(void*))
            encoder.VoidPointer();
        else if (type.IsPointer)
            Describe(encoder.Pointer(), type.GetElementType()!);
        else if (type.IsGenericType)
        {
            var arguments = type.GetGenericArguments();
            var list = encoder.GenericInstantiation(Refer(type.GetGenericTypeDefinition()), arguments.Length, type.IsValueType);
            foreach (var argument in arguments)
                Describe(list.AddArgument(), argument);
        }
        else if (type.IsPrimitive || type == typeof(string) || type == typeof(object))
            encoder.PrimitiveType(Enum.Parse<PrimitiveTypeCode>(type.Name));
        else
            encoder.Type(Refer(type), type.IsValueType);
    }

    private EntityHandle Refer(Type type)
    {
        if (types.TryGetValue(type, out var handle))
            return handle;
        // Constructed types and those with an element type have no name of their own in the
        // metadata, so they are entered as a signature. All others are entered by name.
        if (type.IsConstructedGenericType || type.HasElementType)
        {
            var blob = new BlobBuilder();
            Describe(new BlobEncoder(blob).TypeSpecificationSignature(), type);
            handle = metadata.AddTypeSpecification(metadata.GetOrAddBlob(blob));
        }
        else
        {
            // A nested type is found through the type around it and has no namespace; any other is
            // found through its assembly.
            handle = metadata.AddTypeReference(type.DeclaringType is { } outer ? Refer(outer) : Refer(type.Assembly),
                metadata.GetOrAddString(type.IsNested ? "" : type.Namespace ?? ""), metadata.GetOrAddString(type.Name));
        }
        return types[type] = handle;
    }

    /// <summary>
    /// The assembly is the one in which the runtime has the type, so List&lt;int&gt; leads to
    /// System.Private.CoreLib. One without a public key gets an empty token.
    /// </summary>
    private EntityHandle Refer(Assembly assembly)
    {
        var name = assembly.GetName();
        if (!assemblies.TryGetValue(assembly, out var handle))
        {
            assemblies[assembly] = handle = metadata.AddAssemblyReference(metadata.GetOrAddString(name.Name!), name.Version!, default,
                metadata.GetOrAddBlob(name.GetPublicKeyToken() ?? []), default, default);
        }
        return handle;
    }
}
