namespace Zor.Content.Tests;

public class ConfigTests
{
    [Fact]
    public void The_sample_world_passes_every_reader_and_cross_check() =>
        ConfigCheck.Check(SampleConfig.Read, TextWriter.Null);
}
