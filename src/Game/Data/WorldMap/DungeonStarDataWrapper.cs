namespace Game.Data.WorldMap;

public sealed class DungeonStarDataWrapper(DungeonStarData? data)
{
    public const int MostStars = 3;

    private readonly DungeonStarData? _data = data;

    public int GetStarCount() => (HasStar1() ? 1 : 0) + (HasStar2() ? 1 : 0) + (HasStar3() ? 1 : 0);

    /// <summary>The star for clearing the dungeon.</summary>
    public bool HasStar1() => _data is { Star1: true };

    /// <summary>The star for clearing the dungeon at the first try.</summary>
    public bool HasStar2() => _data is { Star2: true };

    /// <summary>The star for clearing the dungeon in time.</summary>
    public bool HasStar3() => _data is { Star3: true };

    public void SetStar1() => _data!.Star1 = true;

    public void SetStar2() => _data!.Star2 = true;

    public void SetStar3() => _data!.Star3 = true;

    public bool IsRewarded1() => _data is { Rewarded1: true };

    public bool IsRewarded2() => _data is { Rewarded2: true };

    public bool IsRewarded3() => _data is { Rewarded3: true };

    public int GetRecordSec() => _data?.RecordSec ?? 0;

    public void UpdateRecordSec(int seconds) =>
        _data!.RecordSec = _data.RecordSec == 0 ? seconds : Math.Min(_data.RecordSec, seconds);

    /// <summary>The number of the first star whose reward can be claimed; 0 when there is none.</summary>
    public int GetRewardableStar() =>
        HasStar1() && !IsRewarded1() ? 1 :
        HasStar2() && !IsRewarded2() ? 2 :
        HasStar3() && !IsRewarded3() ? 3 :
        0;

    /// <summary>Remembers that the reward of the star has been given.</summary>
    public void Reward(int star)
    {
        switch (star)
        {
            case 1:
                _data!.Rewarded1 = true;
                break;
            case 2:
                _data!.Rewarded2 = true;
                break;
            case 3:
                _data!.Rewarded3 = true;
                break;
        }
    }
}
