/*
 * Declares the search form, which keeps the found player's id between the server's answer and the
 * click that befriends him.
 */
#pragma once
#include "Classes/Net/NetCenter/ProfileHandler.h"
#include "Classes/UI/Common/FormBase.h"

// Finds a player by his name, and offers him friendship.
class PlayerSearchFrame : public FormBase {
  public:
    static inline Single<PlayerSearchFrame> m_pThis;
    PlayerSearchFrame() : FormBase("PlayerSearch.xml", Frame_Centred | Frame_Still) {}
    void RespSearchUser(const MSG_RESP_SEARCHUSER* message);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _setType(E_PlayerSearchFrame type);
    void _showFound(bool found);
    void _search();
    void _befriend();

    E_PlayerSearchFrame m_type = Search_Name;
    // Set by a successful answer only; a new search hides the summary but doesn't reset this.
    i64 m_found = 0;
};
