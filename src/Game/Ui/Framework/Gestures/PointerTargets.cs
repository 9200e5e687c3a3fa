using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Finds who hears of the wheel, the right button and the keys: the frontmost that has a use for them, or else the board.</summary>
internal sealed class PointerTargets
{
    private readonly List<PointerHit> hits = [];

    public SceneObject? FindScrolled(SceneObject? board)
    {
        EventSystem.HitTest(Input.PointerPosition, hits);
        foreach (var hit in hits)
        {
            if (!InputGate.IsOpenFor(hit.SceneObject))
            {
                break;
            }

            if (hit.SceneObject!.GetAbove<IScrollHandler>() is Component scrolled)
            {
                return scrolled.SceneObject;
            }
        }

        return InputGate.IsOpenFor(board) ? board : null;
    }

    /// <summary>What takes presses or drags of its own hides the board from the right button, as it does from a finger.</summary>
    public SceneObject? FindTurned(Vector2 position, SceneObject? board)
    {
        EventSystem.HitTest(position, hits);
        foreach (var hit in hits)
        {
            var go = hit.SceneObject!;
            if (InputGate.IsOpenFor(go) && (go.Get<IDragHandler>() is not null || go.Get<IPointerClickHandler>() is not (null or IAllowsDragInput)))
            {
                return go;
            }
        }

        return InputGate.IsOpenFor(board) ? board : null;
    }

    /// <summary>False when the key means nothing to anything there.</summary>
    public bool OfferKey(Key key, Vector2 position)
    {
        EventSystem.HitTest(position, hits);
        foreach (var hit in hits)
        {
            if (!InputGate.IsOpenFor(hit.SceneObject))
            {
                return false;
            }

            if (hit.SceneObject!.GetAbove<IKeyHandler>()?.OnKey(key) == true)
            {
                return true;
            }
        }

        return false;
    }
}
