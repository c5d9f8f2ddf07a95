namespace Zor.Realm.Tests;

public sealed class DataFileTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("zor-realm").FullName;

    string DataFile => Path.Combine(_folder, "realm.db");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>The player's world is in there: whoever mends the file must find it as it was.</summary>
    [Theory]
    [InlineData("cut in the middle")]
    [InlineData("text")]
    [InlineData("a record that doesn't read")]
    public async Task AFileThatCannotBeReadIsNamedAndStaysAsItIs(string damage)
    {
        await using (var realm = new TestRealm(data: _folder)) await realm.NewCharacter("Người Cũ");
        var bytes = File.ReadAllBytes(DataFile);
        switch (damage)
        {
            case "cut in the middle": bytes = bytes[..(bytes.Length / 2)]; break;
            case "text": bytes.AsSpan(0, 100).Fill((byte)'?'); break;
            default: bytes[bytes.AsSpan().IndexOf("\"AccountId\":"u8)] = (byte)'?'; break;
        }

        File.WriteAllBytes(DataFile, bytes);
        var fault = Assert.Throws<InvalidDataException>(() => new TestRealm(data: _folder));
        Assert.StartsWith(DataFile, fault.Message);
        Assert.Equal(bytes, File.ReadAllBytes(DataFile));
    }
}
