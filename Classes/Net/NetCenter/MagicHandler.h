#pragma once
#include "Classes/Net/Record.h"

// `paid`: the premium currency that makes up for missing money was charged.
void RequestUpgradeMagic(int magic, u8 paid);
void RequestMagicInfo();
void RequestBuyMagicProps(int magic, u8 paid);
void RequestSpeedUpgradeMagic();
void RequestSoldMagicProps(int magic);

struct WIRE MagicLevel {
    u16 level, magic;  // level: counts from 0
};

union MSG_RESP_MAGICINFO {
    RECORD(1024, 1604);
    AT(16, i32 seconds, upgrading, propCount);
    LIST(28, i32, 10, props, propCount);
    AT(68, i32 levelCount);
    LIST(72, MagicLevel, 238, levels, levelCount);
};

union MSG_RESP_UPGRADEMAGIC {
    RECORD(12, 1601);
    AT(4, i32 magic, seconds);
};

// An upgrade is complete, or a spell was bought or sold.
union MSG_RESP_MAGIC {
    RECORD(8, 1602, 1606, 1609);
    AT(4, i32 magic);
};

union MSG_REQUEST_UPGRADEMAGIC {
    RECORD(16, 1600);
    AT(8, i32 magic; u8 paid);
};

union MSG_REQUEST_BUYMAGICPROPS {
    RECORD(16, 1605);
    AT(8, i32 magic; u8 paid);
};

union MSG_REQUEST_SOLDMAGICPROPS {
    RECORD(12, 1608);
    AT(8, i32 magic);
};
