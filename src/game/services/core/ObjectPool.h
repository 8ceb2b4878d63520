#pragma once
#include <cstdint>
#include <memory>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace game
{

// An object that is made often and lives briefly: a toast, a tip. It is lent by a pool and given back.
class IPoolable
{
public:
    virtual ~IPoolable() = default;
    virtual void renew() = 0; // back to its fresh state

private:
    friend class ObjectPool;
    bool _lent = false;
};

// The pool of one class. It owns every object it made.
class ObjectPool
{
public:
    using Maker = std::unique_ptr<IPoolable> (*)();
    explicit ObjectPool(Maker make) : _make(make) {}

    IPoolable& borrowObj();
    void returnObj(IPoolable& object); // ignored if the object is not lent

    int capacity() const { return int(_objects.size()); } // objects ever made
    int numInUse() const { return capacity() - int(_free.size()); }

private:
    Maker _make;
    std::vector<std::unique_ptr<IPoolable>> _objects;
    std::vector<IPoolable*> _free;
};

// One pool for each class, made when an object of the class is first borrowed.
//   FlyWordVO& word = ObjectPoolMgr::inst().borrowObj<FlyWordVO>();
class ObjectPoolMgr
{
public:
    static ObjectPoolMgr& inst();

    template<class T>
    T& borrowObj()
    {
        return static_cast<T&>(pool<T>().borrowObj());
    }
    void returnObj(IPoolable& object); // ignored if no object of its class was ever borrowed

    template<class T>
    ObjectPool& pool()
    {
        return _pools.try_emplace(typeid(T), [] { return std::unique_ptr<IPoolable>(std::make_unique<T>()); }).first->second;
    }

private:
    ObjectPoolMgr() = default;
    std::unordered_map<std::type_index, ObjectPool> _pools;
};

// The deleter of `Borrowed`: gives the object back to its pool.
struct ReturnObj {
    void operator()(IPoolable* object) const { ObjectPoolMgr::inst().returnObj(*object); }
};
using Borrowed = std::unique_ptr<IPoolable, ReturnObj>;

}
