using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shows a text field's placeholder while there is nothing but space in it and nobody writes.</summary>
public sealed class InputFieldMonitor : Component
{
    /// <summary>The field's own, unless set.</summary>
    [Authored] public SceneObject? placeholder;
    [Authored] public TextField? inputField;

    protected override void OnUpdate()
    {
        if (inputField == null)
        {
            return;
        }

        if (placeholder == null && inputField.Placeholder is { } graphic)
        {
            (placeholder, inputField.Placeholder) = (graphic.SceneObject, null);
        }

        if (placeholder != null)
        {
            placeholder.Active = !inputField.IsEditing && string.IsNullOrWhiteSpace(inputField.Text);
        }
    }
}
