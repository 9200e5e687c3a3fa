namespace Spirefold;

/// <summary>The name of a record that code asks for. Declared once, as a static member, where the content check finds it.</summary>
public readonly record struct RecordName<T>(string Id)
    where T : ProtoData
{
    public static implicit operator string(RecordName<T> name) => name.Id;

    public T? In(IProtoDatabase database) => database.GetDataByTypeAndId<T>(Id);

    public override string ToString() => Id;
}
