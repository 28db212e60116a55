/*
 * Keys by which AudioManager finds its clips; monster tables name them as text, so renaming one
 * makes MonsterModule reject its monsters.
 */
namespace Brightfold.Lumenwise.Minigames.Deckvale.DeckvaleAudioManager;

public enum AudioClipType
{
    atk_burn, atk_freeze, battle, boss, boss_one, boss_two, ene_bat, ene_chameleon, ene_crocodile, ene_fungi, ene_slime, ene_spider, level_lose, level_win, overture,
    player_bottle, player_bow, player_shield, player_spell, player_sword, shop, enemy_defeat, card_flip_up, card_flip_back,
}
