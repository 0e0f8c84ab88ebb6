/*
 * Checks the time query against a UDP socket on this machine that answers by hand, stays silent,
 * or is left out where only the parsing matters.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Vay;
using Xunit;

namespace Tempolane.Tests.Net;

public sealed class NtpWebRequestTests : NetTest
{
    [Fact]
    public void The_time_comes_from_the_server_in_whole_seconds()
    {
        using var server = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        var query = NtpWebRequest.Query("127.0.0.1", ((IPEndPoint)server.Client.LocalEndPoint!).Port);
        var from = new IPEndPoint(IPAddress.Any, 0);
        var request = server.Receive(ref from);
        Assert.Equal(48, request.Length);
        // In NTP's first byte, 0x0B is version 1 and mode 3, a client's request.
        Assert.Equal(0x0B, request[0]);

        var answer = new byte[48];
        // NTP counts from 1900, Unix time from 1970: 3,909,091,328 - 2,208,988,800 =
        // 1,700,102,528. The 0xFF in the fraction is almost a full second and must not round this
        // up.
        BinaryPrimitives.WriteUInt32BigEndian(answer.AsSpan(40), 3_909_091_328);
        answer[44] = 0xFF;
        server.Send(answer, from);
        Assert.Equal(1_700_102_528, Result(query));
    }

    [Fact]
    public void The_device_clock_stands_in_for_a_silent_server()
    {
        using var server = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        var patience = NtpWebRequest.Patience;
        // Shortened so that the silence ends soon, and put back because it is static.
        NtpWebRequest.Patience = TimeSpan.FromMilliseconds(50);
        var time = Result(NtpWebRequest.Query("127.0.0.1", ((IPEndPoint)server.Client.LocalEndPoint!).Port));
        NtpWebRequest.Patience = patience;
        Assert.Equal(NtpWebRequest.DeviceTime(), time);
    }

    [Theory]
    [InlineData(47)]
    [InlineData(48)]
    public void An_answer_without_a_time_is_none(int length) =>
        Assert.Throws<InvalidDataException>(() => NtpWebRequest.Read(new byte[length]));
}
