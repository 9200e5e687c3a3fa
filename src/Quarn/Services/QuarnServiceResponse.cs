using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Common;

/// <summary>The services' generic envelope: the data of a success, or the data of an error.</summary>
public sealed class QuarnServiceResponse<TData, TError>
{
    private QuarnServiceResponse(int httpCode, int statusCode, Either<TData, TError> result) =>
        (HttpCode, StatusCode, Result) = (httpCode, statusCode, result);

    public int HttpCode { get; }

    public int StatusCode { get; }

    public Either<TData, TError> Result { get; }

    /// <summary>
    /// Null for JSON null. Only the parser of the branch that the HTTP code selects runs; it gets no reader when its member is absent.
    /// </summary>
    public static QuarnServiceResponse<TData, TError>? Parse(
        JsonReader reader, Func<JsonReader?, TData> parseData, Func<JsonReader?, TError> parseErrorData)
    {
        if (!reader.ReadObjectStart())
        {
            return null;
        }

        var (httpCode, statusCode) = (0, 0);
        JsonReader? data = null;
        JsonReader? errorData = null;
        while (reader.ReadKey() is { } key)
        {
            switch (key.ToString())
            {
                case "success":
                    reader.IgnoreObject();
                    break;
                case "http_code":
                    httpCode = reader.ReadInt() ?? httpCode;
                    break;
                case "status_code":
                    statusCode = reader.ReadInt() ?? statusCode;
                    break;
                case "data":
                    data = new JsonReader(reader);
                    reader.IgnoreObject();
                    break;
                case "error_data":
                    errorData = new JsonReader(reader);
                    reader.IgnoreObject();
                    break;
                default:
                    Log<QuarnServiceResponse<TData, TError>>.Info(
                        "Unknown key '{0}' in parsing QuarnServiceResponse with value '{1}'", key, reader.ReadObject());
                    break;
            }
        }

        return new QuarnServiceResponse<TData, TError>(
            httpCode,
            statusCode,
            httpCode is >= 200 and <= 299 ? Either<TData, TError>.Left(parseData(data)) : Either<TData, TError>.Right(parseErrorData(errorData)));
    }
}
