#pragma once
#include "Classes/UI/Common/FormBase2.h"

class SandTableField;

// A source of essence on the Sand Table: its content, its holder, and its next level.
class STMainInfoFrame : public FormBase2 {
  public:
    static inline Single<STMainInfoFrame> m_pThis;
    STMainInfoFrame() : FormBase2("STMainInfoFrame.xml", Frame_Centred) {}
    void ShowField(int plot, bool upgrades);
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _showUpgrade(const SandTableField& field);
    void _showInfo(const SandTableField& field);
    void _showOwner(const SandTableField& field);
    void _act();
    void _upgrade(SandTableField& field);
    int m_plot = -1;
    bool m_upgrades = false;
};
