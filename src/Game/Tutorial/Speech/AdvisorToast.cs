using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The place where advisors speak. One speaks at a time.</summary>
internal static class AdvisorToast
{
    private const string HudPart = "FTUEToaster";

    public static AdvisorPopViewModel? Face => Panel?.GetBelow<AdvisorPopViewModel>(includeInactive: true);

    /// <summary>There are words that the player may still be reading.</summary>
    public static bool IsSpeaking => Panel is { ActiveInHierarchy: true } && HUDTween.Showing(HudPart);

    private static SceneObject? Panel => UIContext.Instance.AdvisorPopPanel is { IsDestroyed: false } panel ? panel : null;

    /// <summary>Whether the words hide a point of the city.</summary>
    public static bool Covers(Vector3 point)
    {
        if (!IsSpeaking || Panel?.Transform is not CanvasRect card)
        {
            return false;
        }

        Span<Vector3> corners = stackalloc Vector3[4];
        card.GetWorldCorners(corners);
        var seen = UIContext.Instance.UICamera!.ViewportToWorld(UIContext.Instance.CityCamera!.WorldToViewport(point));
        return seen.X > corners[0].X && seen.X < corners[2].X && seen.Y > corners[0].Y && seen.Y < corners[2].Y;
    }

    /// <summary>Draws the eye to what was said last. False when nobody speaks.</summary>
    public static bool Repeat()
    {
        if (!IsSpeaking)
        {
            return false;
        }

        Face?.Repeat();
        return true;
    }

    /// <summary>Other words for as long as the player is at another point than the lesson; null for its own.</summary>
    public static void Prompt(TextName? words) => Face?.Prompt(words);

    /// <summary>Makes room for a while; then the same words are there again.</summary>
    public static void SetAside(bool isAside)
    {
        if (isAside)
        {
            Hide();
        }
        else
        {
            HUDTween.Show(HudPart);
        }
    }

    public static void Hide() => HUDTween.Hide(HudPart);

    /// <summary>Puts the last words away, and then says these.</summary>
    public static IEnumerator Say(string? locKey, string? leftAdvisor, string? rightAdvisor, bool isModal, Action? onNext, Action then)
    {
        while (Panel is { Active: true })
        {
            if (HUDTween.Showing(HudPart))
            {
                Hide();
            }

            yield return null;
        }

        Face?.Initialize(locKey, leftAdvisor, rightAdvisor, isModal, onNext);
        HUDTween.Show(HudPart);
        then();
    }

    /// <summary>Whether an event begins a touch.</summary>
    public static bool IsTouch(Type handler) => handler == typeof(IPointerDownHandler) || handler == typeof(IBeginDragHandler);
}
