using System.Numerics;

namespace Spirefold.Engine.Tests;

internal enum Zone : byte
{
    Home,
    Shop,
}

/// <summary>One member of each kind that can be authored.</summary>
internal sealed class Everything : Component
{
    [Authored] public int Number = 5;
    [Authored] public string? Text = "default";
    [Authored] public Zone Zone;
    [Authored] public Vector3 Place;
    [Authored] public float? Maybe;
    [Authored] public Curve? Curve;
    [Authored] public int[] Numbers = [1];
    [Authored] public List<string> Texts = [];
    [Authored] public Switch[] Switches = [];
    [Authored] public Step? FirstStep;
    [Authored] public SceneObject? Child;
    [Authored] public Component? Other;
    [Authored] public Everything? Prefab;
    [Authored] public Palette? Palette;
    [Authored] private int hidden;

    public int NotKept = 1;

    [Authored] public AuthoredEvent<int> Tapped { get; } = new();

    [Authored]
    public int Checked
    {
        get;
        set => field = value >= 0 ? value : throw new ArgumentException("below zero");
    }

    public List<string> Heard { get; } = [];

    public int Hidden => hidden;

    public void Hide(int value) => hidden = value;

    protected override void OnAwake() => Heard.Add($"awake with {Number}, child {Child?.Name}");

    private void Hear(int value) => Heard.Add($"{Name} heard {value}");
}

/// <summary>With a gap between its fields, and a reference.</summary>
internal record struct Switch(Zone State, SceneObject[] Objects);

internal abstract class Step
{
    public string Label { get; set; } = "";
}

internal sealed class WaitStep : Step
{
    public float Seconds { get; set; }

    public Component? For { get; set; }
}

internal sealed class Palette : DataAsset
{
    [Authored] public Color[] Colors = [];
    [Authored] public SceneObject? Sample;
}
