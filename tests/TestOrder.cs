using System.Security.Cryptography;
using System.Text;
using Tempolane.Tests;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer<TestOrder>]
[assembly: TestMethodOrderer<TestOrder>]
[assembly: TestCaseOrderer<TestOrder>]

namespace Tempolane.Tests;

/// <summary>
/// Shuffles classes, methods and cases by their names and TEST_SEED alone, so that a run can be repeated on another machine.
/// The runner's own order depends on the path of the working copy. A shard keeps only its share of the classes.
/// </summary>
public sealed class TestOrder : ITestCollectionOrderer, ITestMethodOrderer, ITestCaseOrderer
{
    public static int Seed { get; } = int.TryParse(Environment.GetEnvironmentVariable("TEST_SEED"), out var seed) ? seed : 1;

    /// <summary>Whether the filter left any class to run, in whichever shard.</summary>
    public static bool FoundClasses { get; private set; }

    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> testCollections) where T : ITestCollection
    {
        FoundClasses |= testCollections.Count > 0;
        return [.. Shuffle(testCollections, collection => collection.TestCollectionDisplayName.Split(" (id:")[0])
            .Where((_, index) => index % TestProgram.Shard.Count == TestProgram.Shard.Number - 1)];
    }

    public IReadOnlyCollection<T?> OrderTestMethods<T>(IReadOnlyCollection<T?> testMethods) where T : ITestMethod =>
        Shuffle(testMethods, method => method?.MethodName);

    public IReadOnlyCollection<T> OrderTestCases<T>(IReadOnlyCollection<T> testCases) where T : ITestCase =>
        Shuffle(testCases, testCase => testCase.TestCaseDisplayName);

    private static List<T> Shuffle<T>(IEnumerable<T> items, Func<T, string?> nameOf) =>
        [.. items.OrderBy(item => BitConverter.ToInt64(SHA256.HashData(Encoding.UTF8.GetBytes($"{Seed} {nameOf(item)}"))))];
}
