namespace TransactionSystem;

/// <summary>Where transactions run.</summary>
public enum ClientServerType
{
    Client = 0,
    Server = 1,
}
