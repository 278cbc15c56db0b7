/*
 * A dying object clears its map node's data pointer, so the node isn't left pointing at freed
 * memory.
 */
#include "Classes/Logic/City/GameObject.h"

#include "map/INode.h"

GameObject::~GameObject() {
    if (node) node->SetData(nullptr);
}
