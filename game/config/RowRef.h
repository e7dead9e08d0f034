#pragma once
// A row that the server has named. The tables may lack it, also under a window that was opened with a good one: then
// this tests false, and throws when it is used all the same.

#include "engine/base/Ref.h"

namespace Morvell {

template <class Row> class RowRef {
public:
    RowRef(const Row* row = nullptr) : _row(row) {}

    operator const Row*() const { return _row; }
    const Row& operator*() const {
        if (!_row) Engine::ThrowMissing(typeid(Row));
        return *_row;
    }
    const Row* operator->() const { return &**this; }

private:
    const Row* _row;
};

} // namespace Morvell
