namespace Spirefold;

/// <summary>What a child view model is given: a value of the host, or, without a property, the number itself.</summary>
public readonly record struct PropertiesIndexPair([property: BindableProperty] string Property, int Index = 0);
