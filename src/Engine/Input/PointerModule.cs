namespace Spirefold.Engine;

/// <summary>Takes the place of the engine's own way from input to handlers, while it is enabled.</summary>
public abstract class PointerModule : Component
{
    /// <summary>Once a frame, before all updates.</summary>
    protected internal abstract void Process();

    protected override void OnEnable() => EventSystem.Module = this;

    protected override void OnDisable()
    {
        if (ReferenceEquals(EventSystem.Module, this))
        {
            EventSystem.Module = null;
        }
    }
}
