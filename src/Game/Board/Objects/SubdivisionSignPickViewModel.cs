namespace Spirefold;

/// <summary>The pin over a parcel's sign, with what the parcel asks for.</summary>
public sealed class SubdivisionSignPickViewModel : ViewModelBase
{
    private SubdivisionSign? sign;

    public string SignText => sign?.SignText ?? "";

    public void Initialize(SubdivisionSign sign)
    {
        this.sign = sign;
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }
}
