/*
 * Selects how AcceptOutOfCoin settles the number of coins bought.
 */
namespace TransactionSystem;

public enum AcceptOutOfCoinType
{
    ConvertExactAmount = 0,
    FillWallet = 1,
}
