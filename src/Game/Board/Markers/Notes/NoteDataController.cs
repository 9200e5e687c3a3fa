using Spirefold.Engine;

namespace Spirefold;

/// <summary>A note over a building: a sign that says more when it is tapped.</summary>
public abstract class NoteDataController : Component, IPointerClickHandler
{
    public Observable<bool> Expanded { get; } = new();

    public void OnPointerClick(PointerEvent data) => Change(true, "click");

    public void OnClose() => Change(false, "close");

    /// <param name="expanded">What it is from now on.</param>
    /// <param name="what">How that came about.</param>
    protected virtual void Change(bool expanded, string what) => Expanded.Value = expanded;
}
