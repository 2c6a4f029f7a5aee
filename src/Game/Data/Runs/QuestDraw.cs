namespace Game.Data.Runs;

public static class QuestDraw
{
    extension(DynamicQuestQueries)
    {
        /// <summary>
        /// Draws a quest for the dungeon, stage or room. Often there is none, and never one in a side dungeon. Unlike other draws this one
        /// rolls from 1, and the chance of a row without a quest passes to the next row that has one.
        /// </summary>
        public static RowDynamicQuest PickDynamicQuest(ITableStore store, DynamicQuestType type, int value)
        {
            if (DataBase.HasLoaded && DataBase.Current.GetDungeon().IsSubDungeon())
                return default;
            var candidates = DynamicQuestQueries.GetCandidateQuests(store, type, value);
            var roll = Framework.GetInstance().GetRandom().Range(1, candidates.Sum(row => row.Chance));
            var sum = 0;
            foreach (var row in candidates)
            {
                sum += row.Chance;
                if (sum >= roll && row.QuestId >= 1)
                    return row;
            }
            return default;
        }
    }
}
