using System.Numerics;
using Engine.Drawing;
using Engine.Tweens;
using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Results;

/// <summary>
/// Shows the defeated hero, lying on the floor, or standing if the player gave up. The monster that has won dances with others and tells how it can be
/// beaten.
/// </summary>
public sealed class UIDefeat : UIObject
{
    private const float DanceHeight = 34;
    private const float DanceSpeed = 5;
    private const float WinnerHeight = 330;
    private const float PopSec = 0.35f;
    private const int ThemeSize = 100;   // monsters whose ids are in the same hundred belong to the same theme

    public required Figure hero;
    public required Entity stars;   // the stars around the head of a hero who was knocked out
    public required Figure winner;
    public Figure[] friends = [];
    public required Entity words;
    public required Text winnerName;
    public required Text winnerDesc;
    public required Text tip;

    private Figure[] dancers = [];
    private Vector3[] places = [];
    private float time;
    private float lying;   // the angle of the hero's picture when the hero lies on the floor

    private static ITableStore Tables => DataBase.Current.Tables;

    protected override void Init()
    {
        lying = hero.Transform.LocalAngle;
        dancers = [winner, .. friends];
        places = [.. dancers.Select(dancer => dancer.Transform.LocalPosition)];
    }

    /// <param name="fallen">the hero's picture</param>
    /// <param name="weaponId">the weapon that has killed the hero; 0 for a trap, null if the player gave up</param>
    public void SetUp(Sprite? fallen, int? weaponId)
    {
        hero.Sprite = fallen;
        var isKnockedOut = weaponId != null;
        hero.Transform.LocalAngle = isKnockedOut ? lying : 0;
        stars.SetActive(isKnockedOut);
        words.SetActive(isKnockedOut);
        var monster = Tables.FindWeaponOwner(weaponId ?? 0);
        if (monster.IsValid())
            monster = Tables.FindMonsterNew(RunPlace.Current().FindTwin(monster.Id));
        winnerName.SetLocalizedText(monster.IsValid() ? MonsterNewQueries.FindName(Tables, monster.Id) : "MonsterName_Trap");
        winnerDesc.SetLocalizedText(monster.IsValid() ? MonsterNewQueries.FindDescription(Tables, monster.Id) : "MonsterDesc_Trap");
        var advice = MonsterNewQueries.FindAdvice(Tables, monster, weaponId ?? 0);
        tip.SetLocalizedText(monster.Type == MonsterType.Boss && TextQueries.Has(advice) ? advice : $"MonsterTip_{FindAttack(weaponId ?? 0)}");
        ShowDancers(monster.IsValid() ? monster : Tables.FindMonsterNew(RunPlace.Current().FindLocal(1)));
        if (!words.ActiveSelf)
            return;
        words.Transform.LocalScale = new Vector3(0, 0, 1);
        Tween.Scale(words.Transform, 1, PopSec).Ease(Ease.OutBack).Delay(PopSec);
    }

    // Lets the monsters dance, each with another rhythm.
    protected override void Tick(float deltaTime)
    {
        time += deltaTime;
        for (var i = 0; i < dancers.Length; i++)
            dancers[i].Transform.LocalPosition = places[i] + new Vector3(0, DanceHeight * MathF.Abs(MathF.Sin((time * DanceSpeed) + i)), 0);
    }

    /// <summary>Finds the kind of attack, which is a part of the weapon's path. The advice for the player depends on it.</summary>
    private static string FindAttack(int weaponId)
    {
        var parts = Tables.FindWeaponNew(weaponId).Path?.Split('/') ?? [];
        return parts.Length < 3 ? "Trap" : parts[1] is "Fist" or "Quake" ? "Map" : parts[1];
    }

    /// <summary>Finds the picture of a monster. Giants are built from several pictures, of which only the one of the head is used.</summary>
    internal static Sprite? FindSprite(in RowMonsterNew row)
    {
        var (sprites, name) = (Runtime.Current.Sprites, row.Path.ToLowerInvariant());
        return sprites.Find(sprites.Has(name) ? name : $"{name}-head");
    }

    private void ShowDancers(in RowMonsterNew monster)
    {
        winner.Sprite = FindSprite(monster) ?? winner.Sprite;
        var scale = WinnerHeight / winner.Sprite!.Size.Y;
        winner.Transform.LocalScale = new Vector3(scale, scale, 1);
        var (path, theme) = (monster.Path, monster.Id / ThemeSize);
        var others = Tables.GetRows<RowMonsterNew>()
            .Where(row => row.Id / ThemeSize == theme && row.Path != path && row.Type == MonsterType.Normal)
            .Take(friends.Length).ToList();
        for (var i = 0; i < others.Count; i++)
            friends[i].Sprite = FindSprite(others[i]) ?? friends[i].Sprite;
    }
}
