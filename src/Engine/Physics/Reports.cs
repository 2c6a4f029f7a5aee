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
    public static void Tell(this Entity entity, TriggerReport report, Collider other)
    {
        for (var i = 0; i < entity.ComponentList.Count; i++)
        {
            var component = entity.ComponentList[i];
            if (!component.IsLive)
                continue;
            try
            {
                switch (report)
                {
                    case TriggerReport.Enter:
                        component.OnTriggerEnter(other);
                        break;
                    case TriggerReport.Stay:
                        component.OnTriggerStay(other);
                        break;
                    default:
                        component.OnTriggerExit(other);
                        break;
                }
            }
            catch (Exception exception)
            {
                Fail(component, exception);
            }
        }
    }

    public static void Tell(this Entity entity, bool isNew, in Contact contact)
    {
        for (var i = 0; i < entity.ComponentList.Count; i++)
        {
            var component = entity.ComponentList[i];
            if (!component.IsLive)
                continue;
            try
            {
                if (isNew)
                    component.OnCollisionEnter(contact);
                else
                    component.OnCollisionStay(contact);
            }
            catch (Exception exception)
            {
                Fail(component, exception);
            }
        }
    }

    public static void TellCollisionEnd(this Entity entity, Collider other)
    {
        for (var i = 0; i < entity.ComponentList.Count; i++)
        {
            var component = entity.ComponentList[i];
            if (!component.IsLive)
                continue;
            try
            {
                component.OnCollisionExit(other);
            }
            catch (Exception exception)
            {
                Fail(component, exception);
            }
        }
    }

    private static void Fail(Component component, Exception exception) =>
        Log.Error($"{component.GetType().Name} on {component.EntityOrNull?.Name}", exception);
}
