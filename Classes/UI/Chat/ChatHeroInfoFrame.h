/*
 * Keeps its own list of heroes and a position in it, so that one card can lead on to its
 * neighbours. A single hero is passed on as a list of one, while a hero from a battle message has
 * an overload of its own.
 */
#pragma once
#include "Classes/Logic/Player/SocialHeroInfo.h"
#include "Classes/UI/Common/BaseFrame.h"

struct MSG_BATTLE_HERO_INFO;
struct T_HeroInfo;

// The card of any player's hero: shown off in a chat, on a player's card, or in a line-up.
class ChatHeroInfoFrame : public BaseFrame {
  public:
    static inline Single<ChatHeroInfoFrame> m_pThis;
    ChatHeroInfoFrame() : BaseFrame("ChatHeroInfo.xml", Frame_Centred | Frame_Mutex) {}
    using BaseFrame::Show;
    // The vector overload takes its list by value, so a temporary list is enough here. Index 0 is
    // the one valid position in it.
    void Show(const SOCIAL_HEROINFO& hero) { Show(std::vector{hero}, 0); }
    void Show(std::vector<SOCIAL_HEROINFO> heroes, size_t index);  // arrows lead through `heroes`
    void Show(const MSG_BATTLE_HERO_INFO& hero);
    void SetImageAllyVisible(bool visible) { Visible("#DisplayCanvas.AllyImg", visible); }
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _show();
    void _showOther(int step);
    void _fillHeroInfo(Hero* hero);
    void _fillStars(Hero* hero);
    void _fillAttributes(Hero* hero);
    void _fillSkills(Hero* hero);
    void _fillRunes(const Hero* hero);
    void _fillSlot(const char* slot, int id, const std::string& picture, const std::string& level);
    void _explain(const char* slot);
    void _enterAnimation();
    void _playHeroEffect();

    std::vector<SOCIAL_HEROINFO> m_heroes;
    size_t m_index = 0;
    // Null until a hero has been set; a plain pointer, which this class does not delete.
    const T_HeroInfo* m_info = nullptr;
};
