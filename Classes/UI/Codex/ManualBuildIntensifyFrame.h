#pragma once
#include "Classes/UI/Common/FormBase.h"

class Building;
class D_Canvas;
struct T_BuildSkinInfo;

// All looks of a building: what they add, and what they cost. The arrows lead through the buildings of the codex's
// page.
class ManualBuildIntensifyFrame : public FormBase {
  public:
    static inline Single<ManualBuildIntensifyFrame> m_pThis;
    ManualBuildIntensifyFrame();
    void Show(const T_BuildSkinInfo& skin);

  private:
    using FormBase::Show;
    void _initUI() override;
    void _initData() override;
    void _refresh();
    int _fillList();  // returns the place of the chosen look
    void _fillSkin(D_Canvas& row, const T_BuildSkinInfo& skin);
    void _showChosen();
    void _showButtons();
    void _use();
    void _turn(int step);
    Building* _building() const;  // null: the player hasn't built it

    const T_BuildSkinInfo* m_skin = nullptr;  // the chosen one
};
