namespace TransactionSystem;

public interface IRecentResults
{
    void AddResult(object result);
}
