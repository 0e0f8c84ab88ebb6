/*
 * Holds one test whose constant assertion passes whenever the runner executes it.
 */
using Xunit;
namespace Tempolane.Tests;
public class ProgramTests { [Fact] public void Runs() => Assert.True(true); }
