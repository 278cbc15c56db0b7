/*
 * Makes IPlayer a second name for PlayerBase, which stays incomplete here.
 */
#pragma once

class PlayerBase;
using IPlayer = PlayerBase;
