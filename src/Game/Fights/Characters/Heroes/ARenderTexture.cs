using System.Numerics;
using Engine.Drawing;

namespace Game.Fights.Characters.Heroes;

/// <summary>
/// Paints the hero for the pages that show it: a real hero stands far away from the visible scene, before a camera of its own.
/// Requests are carried out in order, so the last one decides what is seen.
/// </summary>
public sealed class ARenderTexture : SceneObject
{
    /// <summary>How far long guns and high hats may reach beyond the frame on a page, as a part of the frame's size.</summary>
    public const float Overhang = 0.15f;

    private const float Whole = 1 + (2 * Overhang);
    private const int Width = (int)(1128 * Whole);   // in pixels: twice the width of the largest frame that a page has for the picture
    private const int Height = (int)(1154 * Whole);

    private static readonly Vector3 place = new(0, -300, 0);

    public required Camera cameraRT;

    private readonly Queue<RenderRequest> requests = [];
    private CameraPicture picture = null!;
    private APlayer? hero;
    private bool isLoading;
    private int viewerCount;

    /// <summary>What a page wants to see. With the weapon id 0 the hero holds the player's companion weapon.</summary>
    public readonly record struct RenderRequest(int HeroId, bool ShowWeapon, int WeaponId);

    public static ARenderTexture Build()
    {
        var root = new Entity("HeroPicture");
        root.Transform.Position = place;
        var lens = new Entity("Lens", root);
        lens.Transform.LocalPosition = new(0.02f, 0.8f, -10);
        return root.Add(new ARenderTexture
        {
            cameraRT = lens.Add(new Camera { OrthographicSize = 0.92f * Whole, Background = Color.Clear, Enabled = false }),
        });
    }

    protected override void Init() => cameraRT.Target = picture = new CameraPicture(Width, Height);

    protected override void Release()
    {
        picture.Dispose();
        base.Release();
    }

    public void Request(int heroId, bool showWeapon) => Enqueue(new RenderRequest(heroId, showWeapon, 0));

    public void RequestWithWeapon(int heroId, int weaponId) => Enqueue(new RenderRequest(heroId, true, weaponId));

    /// <summary>The picture, or null until the hero asked for stands in it.</summary>
    public Picture? FindPicture(int heroId) => hero.Exists() && hero.GetHeroId() == heroId ? picture : null;

    /// <summary>Call this when a page begins to show the picture. The camera paints only while there is such a page.</summary>
    public void AddViewer() => cameraRT.Enabled = ++viewerCount > 0;

    public void RemoveViewer() => cameraRT.Enabled = --viewerCount > 0;

    public async Task Loading()
    {
        isLoading = true;
        try
        {
            while (requests.TryDequeue(out var request))
                await Show(request);
        }
        finally
        {
            isLoading = false;   // also after an error, as otherwise no later request would be carried out
        }
    }

    private void Enqueue(RenderRequest request)
    {
        requests.Enqueue(request);
        if (!isLoading)
            Loading().Forget();
    }

    private async Task Show(RenderRequest request)
    {
        var tables = this.GetTableStore();
        if (!hero.Exists() || hero.GetHeroId() != request.HeroId)
        {
            hero.Restore();
            hero = await this.GetSceneObjectFactory().Allocate<APlayer>(tables.FindHeroNew(request.HeroId).Path);
            if (hero == null)
                return;
            hero.Entity.SetParent(Entity, keepWorldPlace: false);
            hero.Transform.ResetLocal();
            await hero.SetUpLobby(request.HeroId, weaponId: 0);
        }
        if (!request.ShowWeapon)
            return;
        var weaponId = request.WeaponId >= 1 ? request.WeaponId : FindCompanion(request.HeroId);
        if (await hero.Arm(APlayer.MovingWeaponIndex, weaponId) is not { } weapon)
            return;
        hero.TakeWeapon(APlayer.MovingWeaponIndex);
        weapon.SetAim(hero.GetCenterPosition() + Vector3.UnitX);
        hero.SetDirection(Vector3.UnitX);
        weapon.LobbyAction();
    }

    private static int FindCompanion(int heroId)
    {
        var lobby = DataBase.Current.GetLobby();
        var worn = lobby.GetInventory().FindItemByUid(lobby.GetEquipment().GetEquipped(EquipCategory.MovingWeapon));
        return lobby.GetInventory().HasHero(heroId) ? worn.GetId() : 0;
    }
}
