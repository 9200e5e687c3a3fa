using Spirefold.Engine;

namespace Spirefold;

/// <summary>On the place where rewards fly: how each kind does, by its name.</summary>
public sealed class DooberParamContainer : Component
{
    [Authored] public DooberParamsAndString[] NamedDooberParams { get; set; } = [];

    /// <summary>What draws the targets, when it isn't the interface's camera.</summary>
    [Authored] public Camera? UICamera { get; set; }

    public DooberParams? GetDooberParamsByName(string key) => Array.Find(NamedDooberParams, named => named.DooberKey == key)?.DooberParams;

    protected override void OnAwake() => Array.ForEach(NamedDooberParams, named => named.DooberParams.UICamera = UICamera);
}

/// <param name="DooberKey">For money its currency's id.</param>
/// <param name="DooberParams">How it flies.</param>
public sealed record DooberParamsAndString(string DooberKey, DooberParams DooberParams);
