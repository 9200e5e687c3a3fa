using Spirefold.Engine;

namespace Spirefold;

/// <summary>Calls methods of the host, one after the other.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class UIFunctionBinder : UIBinderBase
{
    [Authored]
    [BindableProperty(BindablePropertyAttribute.PropertyType.Function)]
    public string[] BindFunctions { get; set; } = [];

    protected override bool Reads(string member) => false;

    protected override void OnBind() => Array.ForEach(BindFunctions, name => InvokeFunction(HostViewModel, name));
}
