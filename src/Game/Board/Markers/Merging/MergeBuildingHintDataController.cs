using Spirefold.Engine;

namespace Spirefold;

/// <summary>A hint that opens when it is tapped.</summary>
public sealed class MergeBuildingHintDataController : Component, IPointerClickHandler
{
    public Observable<bool> Expanded { get; } = new();

    public void OnPointerClick(PointerEvent data) => Expanded.Value = true;

    public void OnClose() => Expanded.Value = false;
}
