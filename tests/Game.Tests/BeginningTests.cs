using System.Reflection;
using Mono.Cecil;

namespace Game.Tests;

/// <summary>Finds classes whose Init does not call that of their base class.</summary>
public class BeginningTests
{
    [Test]
    public void Whatever_comes_to_life_lets_its_base_begin_too()
    {
        var types = new[] { "Zantor", "Game" }.SelectMany(layer => ModuleDefinition.ReadModule(Assembly.Load(layer).Location).GetTypes())
            .Where(type => type.FullName[0] != '<' && type.FullName != typeof(SceneObject).FullName)   // the Init of SceneObject does nothing
            .ToDictionary(type => type.FullName, type => (type.BaseType, Init: type.Methods.FirstOrDefault(method => method is { Name: "Init", IsVirtual: true, HasBody: true })));
        var forgetful = types.Where(type => type.Value.Init is { } init && HasInit(type.Value.BaseType)
            && !init.Body.Instructions.Any(step => step.Operand is MethodReference { Name: "Init" })).Select(type => type.Key);
        Assert.That(forgetful, Is.Empty, "Their Init has to call base.Init()");

        bool HasInit(TypeReference? type) =>
            type != null && types.TryGetValue(type.GetElementType().FullName, out var found) && (found.Init != null || HasInit(found.BaseType));
    }
}
