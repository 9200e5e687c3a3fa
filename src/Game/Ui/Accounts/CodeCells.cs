using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shows each character of a text field in a cell of its own, so that a code is compared at a glance, and can still be pasted.</summary>
public sealed class CodeCells : Component
{
    private const float PopSeconds = 0.15f;
    private const float ShakeSeconds = 0.4f;

    private string shown = "";
    private float popping;
    private float shaking;
    private float place;

    [Authored] public TextField? Field { get; set; }

    /// <summary>One for each character.</summary>
    [Authored] public Label[] Cells { get; set; } = [];

    /// <summary>No.</summary>
    public void Shake()
    {
        place = shaking > 0 ? place : ((CanvasRect)Transform).AnchoredPosition.X;
        shaking = ShakeSeconds;
    }

    protected override void OnUpdate()
    {
        if (Field == null)
        {
            return;
        }

        if (Field.Text != shown)
        {
            popping = Field.Text.Length > shown.Length ? PopSeconds : 0;
            shown = Field.Text;
        }

        for (var i = 0; i < Cells.Length; i++)
        {
            var isNext = Field.IsEditing && i == Math.Min(shown.Length, Cells.Length - 1) && shown.Length < Cells.Length;
            var text = i < shown.Length ? shown[i].ToString() : "";
            if (Cells[i].Text != text)
            {
                Cells[i].Text = text;
            }

            var ground = Cells[i].Transform.Parent!.SceneObject.Get<Box>()!;
            ground.LineWidth = isNext ? 5 : 0;
            Cells[i].Transform.LocalScale = new System.Numerics.Vector3(i == shown.Length - 1 ? 1 + (0.4f * popping / PopSeconds) : 1);
        }

        popping = Math.Max(0, popping - Clock.Delta);
        if (shaking > 0)
        {
            shaking = Math.Max(0, shaking - Clock.Delta);
            var rect = (CanvasRect)Transform;
            rect.AnchoredPosition = rect.AnchoredPosition with { X = place + (24 * (shaking / ShakeSeconds) * MathF.Sin(shaking * 50)) };
        }
    }
}
