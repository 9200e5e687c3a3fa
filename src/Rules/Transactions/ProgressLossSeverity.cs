namespace TransactionSystem;

public enum ProgressLossSeverity
{
    None = 0,
    DevCheat = 1,
    Trivial = 2,
    Major = 3,
}
