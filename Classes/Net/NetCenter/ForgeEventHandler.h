// The forge event: weapons grow in nine places, and other players buy them.
#pragma once
#include "engine/Std.h"

enum E_ForgeWork : u8 { ForgeWork_Begin, ForgeWork_FinishNow, ForgeWork_Collect };

void RequestAcForgeWeaponInfo(int refreshes, int paysWithToken);  // what weapons are worth now
void RequestAcForgeTaskInfo(int claims, int task);
void RequestAcForgeBuilding(E_ForgeWork work, int place, int weapon);
void RequestAcForgeWeaponPrice(int weapon);  // who would buy it
void RequestAcForgeWeaponSell(i64 buyer, int weapon, int price, int count);
void RequestAcForgeBuy(int goods, int kind, int count);
