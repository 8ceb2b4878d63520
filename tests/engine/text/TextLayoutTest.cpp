#include "engine/text/TextField.h"

#include <gtest/gtest.h>

namespace engine
{

TEST(TextLayout, smoke)
{
    TextField f({.size = 20});
    f.setText("剑客青岚 abc");
    EXPECT_GT(f.width(), 100);
    EXPECT_EQ(f.height(), 25);
    printf("%g\n", f.width());
    f.setWrapWidth(60);
    printf("%g %g\n", f.width(), f.height());
}

}
