/*
 * Carries the full text of a failed Assert check.
 */
namespace Quarn.Core.Util;

public class AssertionException(string msg) : Exception(msg);
