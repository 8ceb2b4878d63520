#pragma once
#include "game/services/tables/Columns.h"

#include <memory>

namespace game::tables
{

// The texts of a table's cells, one behind the other.
class TextStore
{
public:
    Text keep(std::string_view text);

private:
    std::vector<std::unique_ptr<char[]>> _blocks;
    char* _free = nullptr;
    size_t _left = 0, _nextBlockSize = 256;
};

// Returns the text before the next mark, and removes both from `rest`. Without a mark, that is all of `rest`. Marks are three characters
// like "|&|", of which the middle one is rare.
std::string_view takePiece(std::string_view& rest, const char (&mark)[4]);
size_t countPieces(std::string_view text, const char (&mark)[4]);

// Fills rows from their texts: cells joined by "|^|", in the order of the file's column list.
class RowReader
{
public:
    // `table` is for the log.
    RowReader(std::string_view table, const Columns& columns, const std::vector<std::string>& columnNames, TextStore& texts);
    ~RowReader(); // logs the cells that should have been numbers

    void read(std::string_view text, TBLVO& row); // the row must be new

private:
    struct Target {
        Kind kind;
        uint32_t offset;
        std::string_view property; // for PROPERTIES: the key of the attribute
    };
    bool readPlainNumber(const char*& at, const char* rowEnd, const Target& target, void* cells);
    void readCell(std::string_view cell, const Target& target, void* cells);

    std::string _table;
    const std::vector<std::string>& _columnNames;
    std::vector<Target> _targets;
    std::vector<uint32_t> _reals; // offsets of the columns of this kind
    TextStore& _texts;
    int _rowNumber = 0, _badCells = 0;
    std::string _firstBad;
};

}
