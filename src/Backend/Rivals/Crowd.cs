using Plumora.Backend.Web;
using Plumora.Game.Hatchlings;

namespace Plumora.Backend.Rivals;

/// <summary>Makes up the people for every board: names that are told apart, faces of hatchlings who exist.</summary>
public sealed class Crowd
{
    private const int MostLevels = 3;
    private const double ShareWithPass = 0.1;

    private readonly ProfileNames m_names;

    /// <summary>The outfits of each hatchling that can be a picture, by the number that pictures have.</summary>
    private readonly int[] m_outfits;

    internal Crowd(ServerSettings settings)
    {
        m_names = ProfileNames.Read(settings.Content);
        m_outfits =
        [
            .. (settings.Config.roomConfigs ?? []).SelectMany(static room => room.roomHatchlings ?? [])
                .Select(entry => settings.Catalogue.hatchlings.GetValueOrDefault(entry.hatchling ?? "")?.GetCollectibleOutfits().Count() ?? 0),
        ];
    }

    public string GetName(int nameSeed) => m_names.Get(nameSeed);

    /// <summary>Always the same ones for the same board, whoever else stands there.</summary>
    /// <param name="others">The name seeds of those who stand there already: nobody is called like them.</param>
    public Rival[] Gather(string board, int count, params ReadOnlySpan<int> others)
    {
        var taken = new HashSet<string>(StringComparer.Ordinal);
        foreach (int other in others)
            taken.Add(GetName(other));
        var made = new Rival[count];
        for (int seat = 0; seat < count; seat++)
        {
            var draws = Draws.For(board, seat);
            ulong person = draws.Next();
            int hatchling;
            do
                hatchling = draws.Next(m_outfits.Length);
            while (m_outfits[hatchling] == 0);
            int image = HatchlingSeedManager.MakeAvatarSeed(hatchling + 1, draws.Next(m_outfits[hatchling]) + 1, draws.Next(MostLevels) + 1);
            bool hasPass = draws.NextShare() < ShareWithPass;
            // The name comes last: whoever must be called otherwise is still the same person.
            int name;
            do
                name = draws.Next(int.MaxValue - 1) + 1;
            while (!taken.Add(GetName(name)));
            made[seat] = new Rival(person, name, image, hasPass);
        }

        return made;
    }
}
