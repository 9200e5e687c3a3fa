namespace Spirefold;

/// <summary>What a lesson has yet to put back. Each entry goes by the class of the step that filed it, and calls back when it is done.</summary>
internal sealed class UndoList
{
    private readonly List<(string Key, Action<Action?> Undo)> entries = [];

    public void Register(Type type, Action<Action?> undo) => entries.Add((type.Name, undo));

    /// <summary>Runs the latest entry of a kind.</summary>
    public void Undo(Type type, Action? callback)
    {
        var index = entries.FindLastIndex(e => e.Key == type.Name);
        if (index < 0)
        {
            callback?.Invoke();
            return;
        }

        var undo = entries[index].Undo;
        entries.RemoveAt(index);
        undo(callback);
    }

    /// <summary>The latest first.</summary>
    /// <param name="onFailure">Hears of each that failed; the others are undone even so.</param>
    public void UndoEverything(Action<Exception> onFailure)
    {
        while (entries is [.., var (_, undo)])
        {
            entries.RemoveAt(entries.Count - 1);
            try
            {
                undo(null);
            }
            catch (Exception exception)
            {
                onFailure(exception);
            }
        }
    }
}
