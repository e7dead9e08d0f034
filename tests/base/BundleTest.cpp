/*
 * Writes bundles with BundleWriter and opens them again, from a file and from bytes in memory.
 * Entries are found by key, or by key and kind, and Load turns one into an object through
 * ReadBundleEntry. The global counter WordsRead shows whether a second Load reads again. Damaged
 * bundles must be refused with an error.
 */
#include "engine/bundles/Bundle.h"
#include "tests/TestFolder.h"

#include <gtest/gtest.h>


namespace Engine {

struct Word {
    std::string Text;
};
int WordsRead = 0;
std::shared_ptr<Word> ReadBundleEntry(const Bundle&, const BundleEntry& entry, Word*) {
    ++WordsRead;
    return std::make_shared<Word>(Word{std::string(entry.Bytes)});
}

TEST(Bundle, KeepsItsEntriesInOrder) {
    BundleWriter writer;
    writer.Add("b", "word", "second");
    writer.Add("a", "picture", std::string("\0\xff", 2));
    writer.Add("b", "table", "");
    const Path file = TestFolder("bundle-test");
    ASSERT_TRUE(WriteFileWhole(file, writer.Finish()));
    std::shared_ptr<Bundle> bundle = Bundle::Open(file);
    std::filesystem::remove(file);
    ASSERT_TRUE(bundle);
    ASSERT_EQ(bundle->Entries().size(), 3u);
    EXPECT_EQ(bundle->Find("a")->Bytes, std::string_view("\0\xff", 2));
    // Two entries share the key b; without a kind, the first one added is found.
    EXPECT_EQ(bundle->Find("b")->Kind, "word");
    EXPECT_EQ(bundle->Find("b", "table")->Bytes, "");
    EXPECT_FALSE(bundle->Find("c"));
    WordsRead = 0;
    const std::shared_ptr<Word> word = bundle->Load<Word>("b");
    EXPECT_EQ(bundle->Load<Word>("b"), word);
    EXPECT_EQ(WordsRead, 1);
    bundle.reset();
    // The word holds its own copy of the bytes, so it outlives the bundle.
    EXPECT_EQ(word->Text, "second");
}

TEST(Bundle, DoesNotOpenWhenDamaged) {
    BundleWriter writer;
    writer.Add("key", "word", "some bytes");
    const std::string whole = writer.Finish();
    ASSERT_TRUE(Bundle::OpenBytes(whole));
    for (std::size_t length = 0; length < whole.size(); ++length) {
        std::string error;
        EXPECT_FALSE(Bundle::OpenBytes(whole.substr(0, length), &error)) << length;
        EXPECT_NE(error, "");
    }
    std::string longer = whole;
    // Moves the ten bytes of the entry from offset 0 to 9, so they would end at 19, beyond the
    // data.
    longer.replace(longer.find(",0,10]"), 6, ",9,10]");
    EXPECT_FALSE(Bundle::OpenBytes(longer));
    EXPECT_FALSE(Bundle::OpenBytes("BMB1\xff\xff\xff\xff[]"));
    EXPECT_FALSE(Bundle::Open("/nowhere/at all"));
}

} // namespace Engine
