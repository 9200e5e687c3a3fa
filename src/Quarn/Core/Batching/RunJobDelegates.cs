namespace Quarn.Core.Util;

/// <summary>Runs a batch and calls back once when it has ended.</summary>
public delegate void RunJobRetryTypeDelegate<in T>(IEnumerable<T> jobs, Action<BatchRetryType> callbackWithRetry);

/// <summary>Calls back with true for a counted retry.</summary>
public delegate void RunJobRetryDelegate<in T>(IEnumerable<T> jobs, Action<bool> callbackWithRetry);

/// <summary>Never retries.</summary>
public delegate void RunJobDelegate<in T>(IEnumerable<T> jobs, Action callback);
