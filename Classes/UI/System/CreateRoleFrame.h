#pragma once
#include "Classes/UI/Common/FormBase.h"

// Asks a new player for his name, or one who pays for it for another.
class CreateRoleFrame : public FormBase {
  public:
    static inline Single<CreateRoleFrame> m_pThis;
    CreateRoleFrame() : FormBase("createRoleNew.xml") {}
    using FormBase::Show;
    void Show() override { Show(nullptr); }
    void Show(FormBase* owner);  // comes back when this closes
    void ShowAgain() { Show(m_owner); }
    void UpadatePlayerName();  // after Show: it is another name
    void SetName(const std::string& name);
    void ReqChangeName(const std::string& name);

  private:
    void _initUI() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _clickEvt();

    FormBase* m_owner = nullptr;
    bool m_renames = false;
};
