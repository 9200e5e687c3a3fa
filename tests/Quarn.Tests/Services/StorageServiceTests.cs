using Quarn.Core.Net;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;

namespace Quarn.Tests.Services;

public sealed class StorageServiceTests
{
    private static readonly BlobId Id = new(new Pid(5), "name");

    [Theory]
    [InlineData(200, """{"data":{"name":{"5":{"status_code":"1.0","data":{"cas":3}}}}}""", null, 3)]
    [InlineData(500, """{"data":{"name":{"5":{"status_code":"1.0","data":{"cas":3}}}}}""", null, 3)]
    [InlineData(200, """{"data":{"name":{"5":{"status_code":"0.0","error_data":{"deleteWithCas":"Incorrect CAS","reason":"No data."}}}}}""", StorageError.CasMismatch, 0)]
    [InlineData(200, """{"data":{"name":{"5":{"status_code":"0.0"}}}}""", StorageError.AlreadyExists, 0)]
    [InlineData(200, """{"data":{"name":{"6":{"status_code":"1.0","data":{"cas":3}}}}}""", StorageError.InternalError, 0)]
    [InlineData(200, """{"data":{"name":{"5":{"status_code":"1.0"}}}}""", StorageError.InternalError, 0)]
    [InlineData(502, "<html>", StorageError.InternalError, 0)]
    public async Task AnAnswerIsReadWhateverTheStatus(int status, string answer, StorageError? error, long cas)
    {
        var result = await new StorageService(new ScriptedClient { Status = status, Answer = answer }, new()).CreateBlob(Id, BlobType.Regular, "text");
        Assert.Equal((error, cas), (result.IsSuccessful ? null : result.ErrorValue, result.Cas.Value));
    }
}
