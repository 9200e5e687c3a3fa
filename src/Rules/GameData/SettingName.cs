namespace Spirefold;

/// <summary>The name of a setting that code asks for. Declared once, as a static member, where the content check finds it.</summary>
public readonly record struct SettingName(string Id)
{
    public override string ToString() => Id;
}
