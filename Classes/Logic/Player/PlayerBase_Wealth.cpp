/*
 * Stores the player's amounts and reports the changes. The setters write the field before they
 * call UpdatePlayerData, so that a screen that reads the getter during the report gets the new
 * amount.
 */
#include "Classes/Logic/Player/PlayerBase_Wealth.h"

#include "Classes/UI/Main/PlayerResInfoPopFrame.h"

// Assigns the fields without the setters, so that a reset sends no reports.
void PlayerBase_Wealth::_initWealth() {
    m_credit = m_diamonds = m_money = m_maxMoney = m_crystal = m_maxCrystal = 0;
    m_storageMoney = m_storageCrystal = 0;
    m_plunderScale = 1;
}

void PlayerBase_Wealth::SetCredit(int credit) {
    m_credit = credit;
    UpdatePlayerData(Update_Credit);
}

void PlayerBase_Wealth::SetDiamond(int diamonds) {
    m_diamonds = diamonds;
    UpdatePlayerData(Update_Diamond);
}

void PlayerBase_Wealth::SetMoney(int money) {
    m_money = money;
    UpdatePlayerData(Update_Money);
}

void PlayerBase_Wealth::SetMaxMoney(int money) {
    m_maxMoney = money;
    UpdatePlayerData(Update_MaxMoney);
}

void PlayerBase_Wealth::SetCrystal(int crystal) {
    m_crystal = crystal;
    UpdatePlayerData(Update_Crystal);
}

void PlayerBase_Wealth::SetMaxCrystal(int crystal) {
    m_maxCrystal = crystal;
    UpdatePlayerData(Update_MaxCrystal);
}

void PlayerBase_Wealth::SetHonorPoint(int points) {
    m_honorPoints = points;
    UpdatePlayerData(Update_HonorPoint);
}

// Goes straight to the pop-up, since E_UpdatePlayerType has no value for clips.
void PlayerBase_Wealth::SetHeroClip(int clips) {
    m_heroClips = clips;
    PlayerResInfoPopFrame::m_pThis->SetResTempByType(5, clips);
}

// Takes a difference, not a new amount: with 500 stored, -200 leaves 300.
void PlayerBase_Wealth::ModifyStorageMoney(int delta) {
    m_storageMoney += delta;
    UpdatePlayerData(Update_StorageMoney);
}

void PlayerBase_Wealth::ModifyStorageCrystal(int delta) {
    m_storageCrystal += delta;
    UpdatePlayerData(Update_StorageCrystal);
}
