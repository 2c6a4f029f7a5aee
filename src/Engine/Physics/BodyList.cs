namespace Engine.Physics;

/// <summary>The live bodies, moved together.</summary>
internal sealed class BodyList
{
    private readonly List<Rigidbody> bodies = [];
    private bool isBetweenSteps;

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
        if (fraction == 1 && !isBetweenSteps)
            return;   // all are shown where the last step has left them
        isBetweenSteps = fraction < 1;
        foreach (var body in bodies)
            body.ShowBetweenSteps(fraction);
    }

    public void ShowLastStep()
    {
        if (!isBetweenSteps)
            return;
        isBetweenSteps = false;
        foreach (var body in bodies)
            body.ShowLastStep();
    }
}
