#pragma once
#include "Classes/UI/Common/BaseFrame.h"

class D_Canvas;
union MSG_RESP_PET_OPEN_EGG;

// Shows the pets that have hatched from an egg. Eggs that open meanwhile wait for their turn.
class PetGetFrame : public BaseFrame {
  public:
    static inline Single<PetGetFrame> m_pThis;
    PetGetFrame() : BaseFrame("PetGet.xml", Frame_Centred) {}
    void GoShowOpenEgg(const MSG_RESP_PET_OPEN_EGG* message);
    void Show() override;
    void Close(bool animated) override;
    void AllowNext();  // after the nest has been told anew

  private:
    struct Egg {
        int kind = 1;
        std::vector<u16> pets;  // the rarest last
    };
    static constexpr size_t Cells = 10;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showNext();
    void _openBox();
    void _fillCell(size_t index);
    engine::Point _placeOf(size_t index) const;
    void _land(size_t index);
    void _updateBottomBtns();
    void _continue();
    void _leave();

    std::deque<Egg> m_waiting;
    Egg m_egg;
    bool m_isShowing = false;  // an egg is on show until the player goes on
    std::array<D_Canvas*, Cells> m_cells{};
    std::array<engine::Point, Cells> m_homes;
    engine::Point m_boxHome;
    std::array<float, 2> m_buttons{};  // places of the next egg's button and of the exit
};
