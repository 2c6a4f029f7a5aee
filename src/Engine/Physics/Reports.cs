namespace Engine.Physics;

internal enum TriggerReport
{
    Enter,
    Stay,
    Exit,
}

/// <summary>Calls the collision and trigger hooks of all live components on an entity.</summary>
internal static class Reports
{
    private delegate void Hook<T>(Component component, in T what);

    public static void Tell(this Entity entity, TriggerReport report, Collider other) => Tell(entity, other, report switch
    {
        TriggerReport.Enter => static (component, in collider) => component.OnTriggerEnter(collider),
        TriggerReport.Stay => static (component, in collider) => component.OnTriggerStay(collider),
        _ => static (component, in collider) => component.OnTriggerExit(collider),
    });

    public static void Tell(this Entity entity, bool isNew, in Contact contact) => Tell(entity, contact, isNew
        ? static (component, in found) => component.OnCollisionEnter(found)
        : static (component, in found) => component.OnCollisionStay(found));

    private static void Tell<T>(Entity entity, in T what, Hook<T> hook)
    {
        for (var i = 0; i < entity.ComponentList.Count; i++)
        {
            var component = entity.ComponentList[i];
            if (!component.IsLive)
                continue;
            try
            {
                hook(component, what);
            }
            catch (Exception exception)
            {
                Log.Error($"{component.GetType().Name} on {component.EntityOrNull?.Name}", exception);
            }
        }
    }
}
