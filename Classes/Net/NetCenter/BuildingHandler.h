/*
 * Lays out the messages about buildings, walls and building skins, and declares the functions that
 * send the requests. The numbers in a record are its size, its message ids and the offsets of its
 * fields. No field of a request lies before offset 8, and none of an answer before 4, so a message
 * that carries nothing more, such as the one for another building queue, is 8 bytes long. Changing
 * a field's type or order moves those after it within the same group and breaks the agreement with
 * the server.
 */
#pragma once
#include "Classes/Net/Record.h"

union MSG_REQUEST_UPGRADEWALL {
    static constexpr u32 Room = 100;
    RECORD(216, 1333);
    // filler12 only holds the place of the list below, so that `paid` lands at 212. Its 200 bytes
    // are the 100 walls of 2 bytes.
    AT(8, u32 count; u8 filler12[200], paid);  // paid: in premium currency
    // Shares its bytes with filler12. Changing Room means changing that array's length as well.
    LIST(12, u16, Room, walls, count);
};

// `paid`: the premium currency that makes up for missing resources was charged.
void RequestCreateBuilding(int baseId, u16 x, u16 y, int paid);
void RequestUpgradeBuilding(int building, int paid);
void RequestMoveBuild(int building, u16 x, u16 y);
void RequestCancelBuild(int building);
void RequestSpeedBuild(int building);
// Count and item travel as u16, so larger values would be cut off.
void RequestSpeedBuildItem(int building, int item, int count);  // both -1: a video was watched
void RequestGainresBuilding(int building);
void RequestChangeBuilding(int building, int baseId);
void RequestFillStorageCredit(int kind, int amount);
void RequestDelBuilding(int building, int paid);
void RequestAddBuildingQueue();
void RequestBuildingShoping(int kind, int entry);
void RequestBuildSkinExchange(int skin);
void RequestBuildSkinSwitch(int baseId, int skin);
void RequestBuildSkinIntensify(int skin);
void RequestBuildSkinSelect(int skin, int skill);
void RequestUpgradeWall(MSG_REQUEST_UPGRADEWALL& request);

struct WIRE BuildInfoEntry {
    i32 seconds, stored;
    u16 x, y, id;
    // One byte here, though the other messages use 32 bits for a baseId.
    u8 baseId;
    i8 level;  // counts from 0
};

union MSG_RESP_BUILDINFO {
    RECORD(1024, 1303);
    AT(4, u16 last; i16 count; i64 owner);
    // An entry takes 16 bytes: 16 + 63 * 16 = 1024. A city with more than 63 buildings does not
    // fit into one message.
    LIST(16, BuildInfoEntry, 63, buildings, count);
};

union MSG_RESP_CREATEBUILD {
    RECORD(24, 1301);
    AT(4, u32 baseId, level, id; i32 seconds; u16 x, y);
};

union MSG_RESP_BUILDCOMPLETE {
    RECORD(8, 1304);
    AT(4, u32 id);
};

union MSG_RESP_SPEEDBUILDING_ITEM {
    RECORD(18, 1341);
    // The item and its count come back before the building's id, unlike in the request, where the
    // id leads.
    AT(4, u16 item, count; u32 id; i32 seconds; u8 result, videos);  // result 0: done; videos: left to watch
};

union MSG_RESP_UPGRADEWALL {
    RECORD(1024, 1334);
    AT(4, i32 count);
    // Room for 508 walls, while one request can name at most 100.
    LIST(8, u16, 508, walls, count);
};

union MSG_RESP_CHANGEBUILDING {
    RECORD(16, 1322);
    AT(4, u32 id, baseId, level);
};

union MSG_RESP_DELETEBUILDING {
    RECORD(12, 1326);
    AT(4, u32 id; i32 seconds);
};

union MSG_RESP_DELBUILDCOMPLETE {
    RECORD(12, 1327);
    // A signed amount, in the place where the 1326 record has its seconds.
    AT(4, u32 id; i32 gain);
};

union MSG_RESP_ADDBUILDINGQUEUE {
    RECORD(8, 1329);
    AT(4, u32 queues);
};

union MSG_RESP_REPAIRBUILDCOMPLETE {
    RECORD(12, 1330);
    AT(4, u32 id; i32 seconds);
};

union MSG_RESP_BUILDINGSHOPING {
    RECORD(16, 1332);
    AT(4, u32 result);
    // The bytes from 8 to 12 between the result and the seconds have no field.
    AT(12, i32 seconds);  // seconds of protection
};

union MSG_RESP_GAINRESBUILDING {
    RECORD(12, 1320);
    AT(4, u32 id; i32 left);
};

struct WIRE BoundSkin {
    u16 key, level;
};

// A building's look was bought or strengthened.
union MSG_RESP_BUILD_SKIN_LEVEL {
    // Two ids for one layout: 1353 answers an exchange, 1357 a strengthening.
    RECORD(8, 1353, 1357);
    AT(4, u16 result, level);  // result 0: done
};

union MSG_RESP_BUILD_SKIN_SWITCH {
    RECORD(10, 1355);
    // Starts at 6. The two bytes before it have no field, so no result can be read here.
    AT(6, u16 building, level);
};

union MSG_RESP_BUILD_SKIN_SELECT_SKILL {
    RECORD(10, 1359);
    AT(4, u16 result, skill, value);
};

union MSG_RESP_BUILD_SKIN_INFO {
    RECORD(928, 1351);
    AT(4, u8 full, boundCount; u16 levelCount; i64 owner);
    // 400 levels of 2 bytes reach from 24 to 824, where the bound skins begin.
    LIST(24, u16, 400, levels, levelCount);
    // 25 entries of 4 bytes end at 924, right before the talent fields. Each list has a count of
    // its own.
    LIST(824, BoundSkin, 25, bound, boundCount);
    AT(924, u16 talentType, talentSide);
};

union MSG_RESP_CANCELBUILD {
    RECORD(9, 1306);
    // The result comes after the id here, not before it.
    AT(4, u32 building; u8 result);
};

union MSG_RESP_MOVEBUILD {
    RECORD(20, 1314);
    AT(4, u32 building);
    // The new place is read from 16; the bytes from 8 to 16 have no field.
    AT(16, u16 x, y);
};

union MSG_RESP_FILLSTORAGECREDIT {
    RECORD(5, 1324);
    AT(4, u8 status);
};

// A new building, or the next level of one.
union MSG_REQUEST_CREATEBUILDING {
    // Outside the range of real ids as long as those are not negative; the field has to stay
    // signed for it.
    static constexpr i32 New = -1;
    RECORD(24, 1300);
    AT(8, i32 baseId, building; u16 x, y; i32 paid);
};

union MSG_REQUEST_MOVEBUILD {
    RECORD(28, 1313);
    // The fields start at 16, not at 8 as in the other requests here.
    AT(16, i32 building; u16 x, y);
};

union MSG_REQUEST_BUILDSKINEXCHANGE {
    RECORD(10, 1352);
    AT(8, u16 skin);
};

union MSG_REQUEST_CANCELBUILD {
    RECORD(12, 1305);
    AT(8, i32 building);
};

union MSG_REQUEST_SPEEDBUILD {
    RECORD(12, 1311);
    AT(8, i32 building);
};

union MSG_REQUEST_SPEEDBUILDITEM {
    RECORD(16, 1340);
    // The item and count have 16 bits, so the mark for a watched video arrives as 65535, not as
    // -1.
    AT(8, i32 building; u16 item, count);
};

union MSG_REQUEST_GAINRESBUILDING {
    RECORD(12, 1319);
    AT(8, i32 building);
};

union MSG_REQUEST_CHANGEBUILDING {
    RECORD(16, 1321);
    AT(8, i32 building, baseId);
};

union MSG_REQUEST_FILLSTORAGECREDIT {
    RECORD(16, 1323);
    AT(8, i32 kind, amount);
};

union MSG_REQUEST_DELBUILDING {
    RECORD(16, 1325);
    AT(8, i32 building, paid);
};

union MSG_REQUEST_BUILDINGSHOPING {
    RECORD(16, 1331);
    AT(8, i32 kind, entry);
};

union MSG_REQUEST_BUILDSKINSWITCH {
    RECORD(12, 1354);
    // Names the building by its baseId, so no single building's id is sent.
    AT(8, u16 baseId, skin);
};

union MSG_REQUEST_BUILDSKININTENSIFY {
    RECORD(10, 1356);
    AT(8, u16 skin);
};

union MSG_REQUEST_BUILDSKINSELECT {
    RECORD(12, 1358);
    AT(8, u16 skin, skill);
};
