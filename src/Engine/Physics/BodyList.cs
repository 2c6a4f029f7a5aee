namespace Engine.Physics;

/// <summary>
/// Moves all live bodies. Those that fly freely, such as shots, are kept apart: nothing solid stops them, so each is visited only once in a step.
/// </summary>
internal sealed class BodyList
{
    private readonly List<Rigidbody> free = [];
    private bool isBetweenSteps;

    public List<Rigidbody> Solid { get; } = [];

    public void Add(Rigidbody body)
    {
        (body.IsListedSolid, body.Meetings) = (body.HasShapes, default);
        var list = ListOf(body);
        body.ListIndex = list.Count;
        list.Add(body);
    }

    public void Remove(Rigidbody body)
    {
        var list = ListOf(body);
        var last = list[^1];
        list[body.ListIndex] = last;
        last.ListIndex = body.ListIndex;
        list.RemoveAt(list.Count - 1);
    }

    /// <summary>Moves a body to the right list after it has got its first solid collider or lost its last.</summary>
    public void Sort(Rigidbody body)
    {
        if (body.IsListedSolid == body.HasShapes)
            return;
        Remove(body);
        Add(body);
        foreach (var collider in body.Colliders)
            collider.Watch();
    }

    /// <summary>Moves the freely flying bodies after the solid ones, and checks at once what their triggers meet.</summary>
    public void Fly(float stepTime, TriggerReports triggers)
    {
        foreach (var body in free)
        {
            var speed = body.BeginStep(stepTime);
            body.EndStep(speed, speed * stepTime, stepTime);
            foreach (var collider in body.Colliders)
                triggers.Compare(collider);
        }
    }

    public void ShowBetweenSteps(float fraction)
    {
        if (fraction == 1 && !isBetweenSteps)
            return;   // all bodies are already shown where the last step has put them
        isBetweenSteps = fraction < 1;
        foreach (var body in Solid)
            body.ShowBetweenSteps(fraction);
        foreach (var body in free)
            body.ShowBetweenSteps(fraction);
    }

    public void ShowLastStep()
    {
        if (!isBetweenSteps)
            return;
        isBetweenSteps = false;
        foreach (var body in Solid)
            body.ShowLastStep();
        foreach (var body in free)
            body.ShowLastStep();
    }

    private List<Rigidbody> ListOf(Rigidbody body) => body.IsListedSolid ? Solid : free;
}
