using Spirefold.Engine;

namespace Spirefold;

/// <summary>One thing that an animal or a balloon does. Each is made for the occasion, and done once.</summary>
internal abstract class CritterAction(Critter critter)
{
    protected Critter Critter => critter;

    protected Transform Transform => critter.Transform;

    /// <summary>Seconds since it began.</summary>
    protected float Elapsed { get; private set; }

    protected float Duration { get; set; }

    /// <summary>How much of it is done, 0..1.</summary>
    protected float Progress => Duration > 0 ? Math.Clamp(Elapsed / Duration, 0, 1) : 1;

    protected virtual bool IsDone => Elapsed >= Duration;

    public virtual void Begin()
    {
    }

    /// <summary>False when there is nothing more to do.</summary>
    public bool Update(float dt)
    {
        Elapsed += dt;
        Step(dt);
        if (!IsDone)
        {
            return true;
        }

        End();
        return false;
    }

    protected abstract void Step(float dt);

    protected virtual void End()
    {
    }
}
