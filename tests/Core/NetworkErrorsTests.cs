using Tempolane.Tests.Models;
using Vay;

namespace Tempolane.Tests.Core;

public sealed class NetworkErrorsTests : ModelsFixture
{
    /// <param name="request">421 is a purchase.</param>
    /// <param name="common">What can go wrong with any request: 1 is nothing, 3 maintenance.</param>
    /// <param name="shown">Major and minor code of the explanation.</param>
    [Theory]
    [InlineData(421, 1, 2, 421, 2)]
    [InlineData(421, 1, 77, 9999, 1)]
    [InlineData(421, 3, 2, 999, 3)]
    [InlineData(421, 77, 2, 421, 2)]
    public void A_failed_request_is_explained_as_exactly_as_possible(int request, int common, int code, int major, long minor)
    {
        var record = NetworkErrors.Find(request, common, code)!;
        Assert.Equal((major, minor), (record.Major, record.Minor));
    }
}
