namespace Spirefold;

/// <summary>A value of the host: the whole of it, or one element of a list.</summary>
public readonly record struct BindPropertyIndexPair([property: BindableProperty] string BindProperty, int BindIndex = -1);
