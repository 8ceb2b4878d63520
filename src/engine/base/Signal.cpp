/*
 * Links each living ListenerList into one chain, newest first, from constructor to destructor, so
 * that living() can walk it and add up the counts.
 */
#include "engine/base/Signal.h"

namespace engine
{

static ListenerList* first = nullptr;

ListenerList::ListenerList() : _next(first)
{
    if (first) first->_before = this;
    first = this;
}

ListenerList::~ListenerList()
{
    (_before ? _before->_next : first) = _next;
    if (_next) _next->_before = _before;
}

size_t ListenerList::living()
{
    size_t all = 0;
    for (const ListenerList* l = first; l; l = l->_next) all += l->count();
    return all;
}

}
