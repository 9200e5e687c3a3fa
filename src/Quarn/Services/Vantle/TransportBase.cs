namespace Quarn.Qdk.Services.Vantle;

/// <summary>Carries lines over one connection at a time. Its events come on the main thread, in the order in which things happened.</summary>
public abstract class TransportBase : DisposableBase
{
    public abstract event EventHandler<StateChangeEventArgs>? StateChanged;

    /// <summary>A line, without the line feed at its end.</summary>
    public abstract event EventHandler<MessageEventArgs>? MessageReceived;

    /// <summary>What is so by now: the events may still be on their way.</summary>
    public abstract State State { get; }

    /// <summary>False when there is a connection, or an attempt, already.</summary>
    public abstract bool Connect();

    public abstract bool Reconnect();

    public abstract void Disconnect();

    /// <summary>Without a connection the text is dropped, with a warning.</summary>
    public abstract void Send(string msg);
}
