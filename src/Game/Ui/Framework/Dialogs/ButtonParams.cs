namespace Spirefold;

/// <summary>A button of a generic dialog.</summary>
public readonly record struct ButtonParams(string TextBundle, string TextKey, Action? Callback)
{
    public ButtonParams(TextName text, Action? callback)
        : this(text.Bundle, text.Key, callback)
    {
    }
}
