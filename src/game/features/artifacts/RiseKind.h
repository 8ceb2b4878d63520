#pragma once
#include "game/mirror/growth/ArtifactModel.h"
#include "game/services/network/GatewayReqSignal.h"

namespace game::artifacts
{

// What differs between the page of the artifacts and that of the magic books.
struct RiseKind {
    growth::ArtifactModel::Family growth::ArtifactModel::*family;
    network::Request<2> rise;
    bool costsSilver; // a rise costs silver too; only then does a toast name what is missing, and only then may the missing be bought

    // The server refuses a rise while others of the family lag behind. `stepRefusal` is the reply's subCode, `stepKey` its key for the
    // level that all must reach, and `name` what the toast calls them.
    int stepRefusal;
    const char *stepKey, *name;

    const char* layout;
    const char *cell, *start, *stop; // names of buttons; the number of a cell is appended to `cell`
    const char *picture, *level, *material;
    const char *playerBonus, *heroBonus, *bonusLine; // names of boxes; the number of a line is appended to `bonusLine`
    int helpRow, floatsBy;
};

inline constexpr RiseKind ARTIFACTS{.family = &growth::ArtifactModel::arrAllArtifact,
                                    .rise = network::GatewayReqSignal::TYPE_ARTIFACT_RISE,
                                    .costsSilver = true,
                                    .stepRefusal = 2303,
                                    .stepKey = "artifactStep",
                                    .name = "神器",
                                    .layout = "shenqi",
                                    .cell = "btn00",
                                    .start = "btnAuto",
                                    .stop = "btnStop",
                                    .picture = "scr174202",
                                    .level = "scr180915",
                                    .material = "item1",
                                    .playerBonus = "scrditu1",
                                    .heroBonus = "scrditu2",
                                    .bonusLine = "lbl",
                                    .helpRow = 64,
                                    .floatsBy = 50};

inline constexpr RiseKind MAGIC_BOOKS{.family = &growth::ArtifactModel::arrAllMagicBook,
                                      .rise = network::GatewayReqSignal::TYPE_MAGIC_BOOK_RISE,
                                      .costsSilver = false,
                                      .stepRefusal = 2304,
                                      .stepKey = "magicbookStep",
                                      .name = "魔法书",
                                      .layout = "magicBook",
                                      .cell = "book",
                                      .start = "btnUpgrade2",
                                      .stop = "btnUpgrade4",
                                      .picture = "bookFrame",
                                      .level = "starNum",
                                      .material = "item",
                                      .playerBonus = "bg1",
                                      .heroBonus = "bg2",
                                      .bonusLine = "attribute",
                                      .helpRow = 65,
                                      .floatsBy = 20};

}
