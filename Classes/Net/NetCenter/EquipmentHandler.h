/*
 * Declares the requests for equipment and its draw, and the fixed layouts of their records. RECORD
 * gives a record's size and number, AT places fields at a byte offset, and LIST gives a list's
 * offset, its room and the field that counts its entries. As these views share the bytes of a
 * union, their offsets must fit together: in the strengthening answer, 100 numbers of 4 bytes from
 * byte 4 end at 404, where id begins.
 */
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Bag/EquipmentDataInfo.h"

// Equipment: how it is forged, worn and drawn.

struct WIRE EquipmentMaterial {
    i32 id;
    u16 kind, count;  // kind 1: a piece of equipment, 2: an item
};
enum E_EquipmentMaterial : u16 { EquipmentMaterial_Piece = 1, EquipmentMaterial_Item = 2 };

void RequestEquipmentStrengthen(const std::vector<EquipmentMaterial>& materials, int piece);
void RequestEquipmentStarUp(const EquipmentMaterial& material, int piece, bool pay);  // pay: credit for what is missing
void RequestEquipmentSynthesis(const EquipmentMaterial& first, int second, bool pay);
// The request has room for 247 pieces.
void RequestEquipmentSell(const std::vector<int>& pieces);
// Six pieces at most; takeOff false puts them on.
void RequestEquipmentPutor(int hero, const std::vector<int>& pieces, bool takeOff);
void RequestEquipmentRefine(int piece, int refine, bool pay);
void RequestEquipmentRefineReset(int piece);
void RequestEquipmentCast(int piece, bool pay);
void RequestEquipmentCastReset(int piece);
// Besides the piece itself, the request has room for four pieces and four items.
void RequestEquipmentOrangeSynthesis(u16 piece, const std::vector<int>& pieces, const std::vector<ItemInfo>& items);

// ---- the draw
enum E_EquipDrawType : int {
    // These values are not the lottery kinds of DRAWLOTTERY_INFO, which run from 7 to 9, so the
    // two must not be mixed.
    EquipDraw_SilverFree = 1,
    EquipDraw_SilverPaid = 2,
    EquipDraw_GoldFree = 3,
    EquipDraw_GoldPaid = 4,
    EquipDraw_Video = 5,
};
void RequestSyncDrawlotteryInfo();
void RequestCreateEquipMent(int kind, bool single);  // single false: ten draws at once
void RequestBuyDrawNum(int reels, int lottery);

// ---- answers

union MSG_UPDATE_EQUIPMENT_INFO {
    RECORD(64, 6304);
    // The piece takes 56 bytes, from 8 to 64. If EquipmentRecord changes its size, the sizes of
    // all answers that hold a piece change with it, and so do the offsets of the lists behind it.
    AT(8, EquipmentRecord piece);
};

union MSG_RESP_EQUIPMENT_STRENGTHEN {
    RECORD(464, 6306);
    AT(404, u16 id; u8 result, count);
    AT(408, EquipmentRecord piece);
    LIST(4, i32, 100, consumed, count);
};

union MSG_RESP_EQUIPMENT_STARUP {
    RECORD(68, 6308);
    AT(4, i32 consumed; u16 id; u8 result, succeeded);
    AT(12, EquipmentRecord piece);
};

union MSG_RESP_EQUIPMENT_SYNTHESIS {
    RECORD(72, 6310);
    AT(14, u8 result, count);
    AT(16, EquipmentRecord piece);
    // Room for two, as many as a synthesis has parts.
    LIST(4, i32, 2, consumed, count);
};

union MSG_RESP_EQUIPMENT_SELL {
    RECORD(1004, 6312);
    // Stands behind the list, which ends at byte 992: 4 + 247 * 4.
    AT(994, u8 count, result; u16 currency);
    AT(1000, i32 income);
    LIST(4, i32, 247, sold, count);
};

union MSG_RESP_EQUIPMENT_PUTOROFF {
    RECORD(24, 6314);
    AT(4, i32 hero; u8 takesOff, result, count);
    LIST(12, u16, 6, pieces, count);
};

// An item that the player gets back when a piece is reset.
struct EquipmentReturn {
    i32 count;
    u16 item, filler;
};

// One layout serves two answers: 6355 for a refinement and 6357 for its reset.
union MSG_RESP_EQUIPMENT_REFINE {
    RECORD(144, 6355, 6357);
    AT(4, u16 id; u8 result, count);
    AT(8, EquipmentRecord piece);
    LIST(64, EquipmentReturn, 10, returned, count);
};
using MSG_RESP_EQUIPMENT_REFINE_RESET = MSG_RESP_EQUIPMENT_REFINE;

// Answers both a cast and its reset; isReset tells which.
union MSG_RESP_EQUIPMENT_CAST {
    RECORD(156, 6359);
    AT(4, u16 id; u8 result);
    AT(8, u16 isReset, count, entry);
    AT(16, i32 gain; EquipmentRecord piece);
    LIST(76, EquipmentReturn, 10, returned, count);
};

union MSG_RESP_EQUIPMENT_ADVANCED {
    RECORD(76, 6365);
    AT(4, u16 id);
    AT(14, u8 result, count, itemCount);
    AT(20, EquipmentRecord piece);
    // Lies between id and result: four numbers of 2 bytes from byte 6 end at 14.
    LIST(6, u16, 4, consumed, count);
};

// ---- of the draw

// The player's state in one lottery.
struct DRAWLOTTERY_INFO {
    // The handler sends Relics to Player_Holy and the other kinds to EquipExtraFrame.
    enum : u8 { Silver = 7, Gold = 8, Relics = 9 };
    u8 kind, filler;
    u16 buyLeft;  // reels that may still be bought
    u8 freeNum, filler2[3];
    i32 freeWaitSec;  // until the next free draw
};

// The gifts for draws with scrolls in the relics' lottery. They come one after another.
struct MsgLoopDrawLottery {
    u8 isKnown;
    u8 ready;         // the gift that can be taken, from 1; 0: none
    u16 draws, step;  // draws: done for this gift; step: its number, from 1
};

union MSG_RESP_DRAWLOTTERY_INFO {
    RECORD(370, 6329);
    // Both counts stand behind the lists: 20 lotteries of 12 bytes fill 8 to 248, and 20 loops of
    // 6 bytes fill 248 to 368.
    AT(368, u8 count, loopCount);
    LIST(8, DRAWLOTTERY_INFO, 20, lotteries, count);
    LIST(248, MsgLoopDrawLottery, 20, loops, loopCount);
};

union MSG_RESP_SYNC_DRAWLOTTERY_INFO {
    RECORD(1024, 6331);
    // The handler reads the lotteries only if mode is 1 or 2.
    AT(4, u8 count, mode);
    LIST(8, DRAWLOTTERY_INFO, 84, lotteries, count);
};

struct WIRE DrawnFromChest {
    i32 amount;
    u16 id;
    u8 kind, filler = 0;
};

union MSG_RESP_CREATE_EQUIPMENT {
    RECORD(96, 6333);
    AT(4, u8 drawType, rewardNum, result);
    AT(88, u8 freeNum, adLeft);
    AT(92, i32 freeWaitSec);
    // Ten places, enough for the largest draw that RequestCreateEquipMent asks for.
    LIST(8, DrawnFromChest, 10, rewards, rewardNum);
};

union MSG_RESP_BUY_DRAW_NUM {
    RECORD(8, 6335);
    AT(4, u8 result, kind; u16 buyLeft);
};

union MSG_REQUEST_EQUIPMENTSTRENGTHEN {
    RECORD(812, 6305);
    AT(8, u16 piece; u8 count);
    LIST(12, EquipmentMaterial, 100, materials, count);
};

union MSG_REQUEST_EQUIPMENTSTARUP {
    RECORD(20, 6307);
    // Designated initializers must follow the order of declaration, so RequestEquipmentStarUp
    // depends on the order of these fields.
    AT(8, u16 piece; u8 pay, filler; EquipmentMaterial material);
};

union MSG_REQUEST_EQUIPMENTSYNTHESIS {
    RECORD(20, 6309);
    AT(8, u16 second; u8 pay, filler; EquipmentMaterial first);
};

union MSG_REQUEST_EQUIPMENTSELL {
    RECORD(1002, 6311);
    AT(998, u8 count);
    LIST(8, u16, 247, pieces, count);  // as many as the answer can name
};

union MSG_REQUEST_EQUIPMENTPUTOR {
    RECORD(28, 6313);
    // filler12 spans the bytes of the six pieces, so takeOff lands behind them on byte 24.
    AT(8, i32 hero; u8 filler12[12], takeOff, count);
    LIST(12, u16, 6, pieces, count);
};

union MSG_REQUEST_EQUIPMENTREFINE {
    RECORD(12, 6354);
    AT(8, u16 piece; u8 refine, pay);
};

union MSG_REQUEST_EQUIPMENTREFINERESET {
    RECORD(10, 6356);
    AT(8, u16 piece);
};

union MSG_REQUEST_EQUIPMENTCAST {
    RECORD(12, 6358);
    AT(8, u16 piece; u8 pay, isReset);
};

union MSG_REQUEST_EQUIPMENTORANGESYNTHESIS {
    RECORD(40, 6364);
    // filler10 leaves room for the four pieces, and filler19 moves itemCount to byte 22.
    AT(8, u16 piece; u8 filler10[8], pieceCount, filler19[3], itemCount);
    LIST(10, u16, 4, pieces, pieceCount);
    LIST(24, ItemInfo, 4, items, itemCount);
};

union MSG_REQUEST_SYNCDRAWLOTTERYINFO {
    RECORD(12, 6330);
    AT(8, i32 mode);  // as in its answer
};

union MSG_REQUEST_CREATEEQUIPMENT {
    RECORD(12, 6332);
    AT(8, u8 kind, count);
};

union MSG_REQUEST_BUYDRAWNUM {
    RECORD(12, 6334);
    AT(8, u16 reels; u8 lottery);
};
