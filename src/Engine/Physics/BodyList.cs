namespace Engine.Physics;

/// <summary>The live bodies, moved together.</summary>
internal sealed class BodyList
{
    private readonly List<Rigidbody> bodies = [];

    public void Add(Rigidbody body)
    {
        body.ListIndex = bodies.Count;
        bodies.Add(body);
    }

    public void Remove(Rigidbody body)
    {
        var last = bodies[^1];
        bodies[body.ListIndex] = last;
        last.ListIndex = body.ListIndex;
        bodies.RemoveAt(bodies.Count - 1);
    }

    public void BeforeStep(float stepTime)
    {
        foreach (var body in bodies)
            body.BeforeStep(stepTime);
    }

    public void AfterStep()
    {
        foreach (var body in bodies)
            body.AfterStep();
    }

    public void ShowBetweenSteps(float fraction)
    {
        foreach (var body in bodies)
            body.ShowBetweenSteps(fraction);
    }

    public void ShowLastStep()
    {
        foreach (var body in bodies)
            body.ShowLastStep();
    }
}
