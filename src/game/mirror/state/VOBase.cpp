/*
 * Runs one keys() list in two directions, to fill the fields from a record or to write them into
 * one, and carries the change codes of parts and children up to their holder.
 */
#include "game/mirror/state/VOBase.h"

namespace game
{

void VOBase::parse(const engine::Record& record)
{
    Keys table = Keys::from(record);
    keys(table);
}

engine::Record VOBase::state() const
{
    engine::Record fields = engine::Record::map();
    Keys table = Keys::into(fields);
    const_cast<VOBase*>(this)->keys(table); // keys() only reads the fields here
    return fields;
}

void VOBase::follow(VOBase& part)
{
    part.signal.add(this, &VOBase::onPart);
}

Keys& Keys::part(const char* name, VOBase& part)
{
    if (_out)
        _out->set(name, part.state());
    else
        part.parse(*_in);
    return *this;
}

void Follower::move(VOBase* from, VOBase* to)
{
    if (from) from->signal.remove(this, &Follower::onChild);
    if (to) to->signal.add(this, &Follower::onChild);
}

void Follower::onChild(int code, const engine::Payload&)
{
    // Without a method to call, only a new count or item in the cell gets through, and the holder
    // announces its own _code for it.
    if (_hear)
        (_holder->*_hear)(code);
    else if (code == VOSignal::TYPE_ITEM_COUNT || code == VOSignal::TYPE_BAG_ITEM_CHANGE)
        _holder->changed(_code);
}

}
