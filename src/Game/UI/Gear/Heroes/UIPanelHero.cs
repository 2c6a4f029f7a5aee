/*
 * Fills a panel with a hero's picture, name, grade, job, stars and description. The id is looked
 * up in two tables: the item row gives name, grade and description, the hero row only the job.
 */
using Engine.UI;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Gear.Heroes;

public sealed class UIPanelHero : UIObject
{
    public required UIGrade grade;
    public required UIHeroPicture hero;
    public required Text heroName;
    public required UIItemStar star;
    public required UIJob job;
    public required Text description;

    public void SetUp(int heroId)
    {
        var tables = DataBase.Current.Tables;
        var (item, row) = (tables.FindItem(heroId), tables.FindHeroNew(heroId));
        hero.Show(heroId);
        heroName.SetLocalizedText(item.Name);
        grade.SetGrade(item.ItemGrade);
        job.SetJob(row.Job);
        star.SetUp(heroId);
        description.SetLocalizedText(item.Desc);
    }
}
