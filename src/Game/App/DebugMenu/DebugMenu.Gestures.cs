/*
 * Turns keys and touches into the debug menu's gestures. HandleKeyInput passes a touch that has
 * just ended to HandleTap, which asks two separate MultiTapHelpers about their zones. One flips
 * IsInterfaceShown and lets ShowInterface change the cameras' culling masks or restore them from
 * masks, the other opens the menu.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

public sealed partial class DebugMenu
{
    private static readonly Dictionary<string, int> Layers = new() { ["Default"] = 0, ["UI"] = 5, ["Highlight"] = LessonPointer.HighlightLayer };

    private readonly MultiTapHelper interfaceTaps = new();
    private readonly MultiTapHelper menuTaps = new();

    // What each camera saw before the interface was hidden.
    private readonly Dictionary<Camera, int> masks = [];

    /// <summary>
    /// Holds back both tap gestures; the key combination works regardless.
    /// </summary>
    public bool AreGesturesEnabled { get; set; } = true;

    public bool IsInterfaceShown { get; private set; } = true;

    /// <summary>Quick taps in the upper left corner hide the interface or bring it back, at the upper edge's middle they open the menu; Alt and ] forget the frame rate's extremes.</summary>
    public void HandleKeyInput(ModelRoot game)
    {
        if ((Input.IsHeld(Key.LeftAlt) || Input.IsHeld(Key.RightAlt)) && Input.WentDown(Key.RightBracket))
        {
            game.FrameRateSystem.ResetMaxValues();
        }

        // The pattern matches exactly one touch, so a tap beside a second finger is ignored.
        if (Input.Touches is [{ Phase: TouchPhase.Ended, Position: var place }])
        {
            HandleTap(place, game);
        }
    }

    private void HandleTap(Vector2 place, ModelRoot game)
    {
        if (AreGesturesEnabled && interfaceTaps.TestPosition(place, 0, 0.1f, 0.9f, 1, game))
        {
            IsInterfaceShown = !IsInterfaceShown;
            ShowInterface(game.ProtoDB.GetSetting(Settings.TaptoggleDebugUilayerstohide)!);
        }

        if (AreGesturesEnabled && menuTaps.TestPosition(place, 0.4f, 0.6f, 0.9f, 1, game))
        {
            DebugMenuController.Show();
        }
    }

    private void ShowInterface(string layers)
    {
        if (IsInterfaceShown)
        {
            foreach (var (camera, mask) in masks.Where(static m => m.Key.IsAlive()))
            {
                camera.CullingMask = mask;
            }

            // Emptied so that the next hiding can record the same cameras again: Add throws on a
            // key that is already there.
            masks.Clear();
            return;
        }

        // Names that Layers lacks are skipped. "Default, UI" gives 1 | 32 = 33, which takes bits 0
        // and 5 from each camera.
        var hidden = layers.Split(',', StringSplitOptions.TrimEntries).Where(Layers.ContainsKey).Aggregate(0, static (mask, name) => mask | (1 << Layers[name]));
        foreach (var camera in Scenes.FindComponents<Camera>())
        {
            masks.Add(camera, camera.CullingMask);
            camera.CullingMask &= ~hidden;
        }
    }
}
