using System.Numerics;

namespace Engine.Animation;

/// <summary>One part that an animator moves, with the resting pose that its clips start from.</summary>
internal sealed class AnimatedPart
{
    private const int ChannelCount = 7;

    private readonly Entity entity;
    private readonly IFadable? fadable;
    private readonly Vector3 restPosition;
    private readonly float restAngle;
    private readonly Vector3 restScale;
    private readonly float restAlpha;
    private readonly bool restActive;
    private readonly bool[] isUsed = new bool[ChannelCount];
    private readonly float[] values = new float[ChannelCount];
    private readonly float[] lastValues = new float[ChannelCount];
    private readonly float[] blendFrom = new float[ChannelCount];

    public AnimatedPart(Entity entity)
    {
        this.entity = entity;
        fadable = entity.Get<IFadable>();
        (restPosition, restAngle, restScale) =
            (entity.Transform.LocalPosition, entity.Transform.LocalAngle, entity.Transform.LocalScale);
        restAlpha = fadable?.Alpha ?? 1;
        restActive = entity.ActiveSelf;
        Clear();
        Array.Copy(values, lastValues, ChannelCount);
    }

    public void Use(Channel channel) => isUsed[(int)channel] = true;

    /// <summary>Resets all channels to values that change nothing, before the clip adds its own.</summary>
    public void Clear()
    {
        values.AsSpan().Clear();
        values[(int)Channel.ScaleX] = values[(int)Channel.ScaleY] = values[(int)Channel.Alpha] = 1;
        values[(int)Channel.Active] = restActive ? 1 : 0;
    }

    public void Add(Channel channel, float value)
    {
        if (channel is Channel.X or Channel.Y or Channel.Angle)
            values[(int)channel] += value;
        else if (channel == Channel.Active)
            values[(int)channel] = value;
        else
            values[(int)channel] *= value;
    }

    public void BeginBlend() => Array.Copy(lastValues, blendFrom, ChannelCount);

    /// <summary>Puts the part into the pose of the clip. With a blend below 1 that pose is mixed with the part's previous one.</summary>
    public void Apply(float blend)
    {
        for (var i = 0; i < ChannelCount; i++)
            lastValues[i] = i == (int)Channel.Active ? values[i] : blendFrom[i] + ((values[i] - blendFrom[i]) * blend);
        Write(lastValues);
    }

    public void Rest()
    {
        Clear();
        Array.Copy(values, lastValues, ChannelCount);
        Write(values);
    }

    private void Write(float[] pose)
    {
        var transform = entity.Transform;
        if (isUsed[(int)Channel.X] || isUsed[(int)Channel.Y])
            transform.LocalPosition = restPosition + new Vector3(pose[(int)Channel.X], pose[(int)Channel.Y], 0);
        if (isUsed[(int)Channel.Angle])
            transform.LocalAngle = restAngle + pose[(int)Channel.Angle];
        if (isUsed[(int)Channel.ScaleX] || isUsed[(int)Channel.ScaleY])
            transform.LocalScale = restScale * new Vector3(pose[(int)Channel.ScaleX], pose[(int)Channel.ScaleY], 1);
        if (isUsed[(int)Channel.Alpha] && fadable != null)
            fadable.Alpha = restAlpha * pose[(int)Channel.Alpha];
        if (isUsed[(int)Channel.Active])
            entity.SetActive(pose[(int)Channel.Active] > 0.5f);
    }
}
