#pragma once

// A map layer; the stage tells it from other children by this.
class IMap {
  public:
    virtual ~IMap() = default;
};
