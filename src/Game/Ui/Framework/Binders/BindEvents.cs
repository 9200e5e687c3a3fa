namespace Spirefold;

/// <summary>When a binder binds without being asked. A change that the view model announces counts in any case.</summary>
[Flags]
public enum BindEvents
{
    None = 0,

    /// <summary>Once, before the first frame.</summary>
    Start = 1,

    /// <summary>Each time that the binder is enabled, and once more when it starts.</summary>
    Visible = 2,

    /// <summary>When its button is clicked.</summary>
    Gesture = 32,
}
