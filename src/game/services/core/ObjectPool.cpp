/*
 * Lends objects from a free list that grows only when it is empty; the manager finds the pool by
 * an object's dynamic type.
 */
#include "game/services/core/ObjectPool.h"

namespace game
{

IPoolable& ObjectPool::borrowObj()
{
    if (_free.empty()) {
        _objects.push_back(_make());
        _free.push_back(_objects.back().get());
    }
    IPoolable& object = *_free.back();
    _free.pop_back();
    object._lent = true;
    return object;
}

void ObjectPool::returnObj(IPoolable& object)
{
    // A second return would list the object twice and lend it to two borrowers.
    if (!object._lent) return;
    object._lent = false;
    object.renew();
    _free.push_back(&object);
}

ObjectPoolMgr& ObjectPoolMgr::inst()
{
    static ObjectPoolMgr manager;
    return manager;
}

void ObjectPoolMgr::returnObj(IPoolable& object)
{
    const auto pool = _pools.find(typeid(object));
    if (pool != _pools.end()) pool->second.returnObj(object);
}

}
