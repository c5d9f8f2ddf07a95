namespace Zor.Client;

/// <summary>A mount of the player, as the server told it last.</summary>
/// <param name="Key">Names this one; a further copy of a mount has a key of its own.</param>
/// <param name="Image">Which mount it is, and its picture.</param>
/// <param name="EndsAt">Real time; 0 for never.</param>
/// <param name="Opened">How many refine lines are open.</param>
/// <param name="Locks">The locked lines, a bit each.</param>
/// <param name="Capacity">How many lines can be opened.</param>
/// <param name="Lines"><see cref="MountRefine.MaxLines"/> of them.</param>
public sealed record OwnedMount(ushort Key, ushort Image, double EndsAt, int Opened, int Locks, int Capacity, MountTrait[] Lines)
{
    public static OwnedMount[] Read(MountStatePacket state, double now)
    {
        var mounts = new OwnedMount[state.Mounts.Length];
        for (var i = 0; i < mounts.Length; i++)
        {
            var (key, seconds) = (state.Mounts[i], state.SecondsLeft[i]);
            mounts[i] = new OwnedMount(
                key, i < state.Images.Length ? state.Images[i] : key, seconds == 0 ? 0 : now + seconds,
                state.Opened[i], state.Locks[i], Math.Clamp((int)state.Capacity[i], 1, MountRefine.MaxLines),
                state.Traits.AsSpan(MountRefine.MaxLines * i, MountRefine.MaxLines).ToArray());
        }

        return mounts;
    }
}
