#pragma once
#include "xml/XmlRow.h"

// The vortex of a battle, and its energy balls. Sizes are map units.
struct T_SceneTemplate {
    u16 duration = int(xml("Duration")) / 100;             // tenths of a second
    u16 period = (duration * 100 + int(xml("CD"))) / 100;  // tenths of a second from one vortex to the next
    u16 radiusX = xml("VortexRX");
    u16 radiusY = xml("VortexRY");
    u16 innerX = int(xml("RectWidth")) / 2;  // distance from the vortex's middle at which balls take a colour
    u16 innerY = int(xml("RectHeight")) / 2;
    u16 groundX = int(xml("GroundWidth")) / 2;  // distance from the vortex's middle at which balls appear
    u16 groundY = int(xml("GroundHeight")) / 2;
    std::array<u16, 2> skills = xml("Skill");
    u16 BallInterval = xml("BallInterval");         // ms
    u16 BallMoveSpeed = xml("BallMoveSpeed");       // map units a second
    std::array<u16, 2> BlueBall = xml("BlueBall");  // what a blue ball is worth to the defenders and to the attackers
    std::array<u16, 2> RedBall = xml("RedBall");
    i16 Base = xml("Base");  // what the defenders' first revival is worth
    i16 Grow = xml("Grow");  // what each further revival is worth in addition
    u8 BallMax = xml("BallMax");
    u8 BallNumber = xml("BallNumber");  // balls that appear at once
    u8 BallR = xml("BallR");
    u8 BlueProbability = xml("BlueProbability");  // percent
};

// The vortex of each game state that has one.
namespace SceneBattleTemplate {

const T_SceneTemplate* GetVortexInfo(int state);  // null for states without a vortex

}  // namespace SceneBattleTemplate
