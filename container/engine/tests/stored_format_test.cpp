// Reads a container that was not written by this program. Users have such files: if this test
// fails, the stored format has changed and their documents can no longer be opened.
#include <gtest/gtest.h>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "container/ciphers/text/string_format.h"
#include "container/codecs/zlib_codec.h"
#include "container/engine/tests/entries.h"

namespace orv {
namespace {

// A container with pages of 544 bytes and a folder. One entry is encrypted and stored in blocks,
// the other is stored as it is.
constexpr const char* kStored =
    "eNpzdPQN83ALDv73HwzqGUYBGDg6BgNDxd3PgOmAAwPDAQcFJgYGDqA4IxJmZoCIgWjB0SAbUQCcW4ARz4JLwZ//o2CE"
    "A1C5wDSaPEYBDsAErTuwAabRInbE1y8B32Sb2Rixy8eXCL5I4lvNfzTbOvvq9Nwpqwx3hovclGfJZtGLmtyzfT/7xO2W"
    "cn3zJSKaD2eXz9xw5syf00aP/tdbFAqckBT8f3aR4yN9FfVcZ3cRf6WOWQ/dv73ITQpTum2Qx8q71f5IkkvBHZMynWS3"
    "S4u5V19K/ftgzSntoo8MR5M6hbMZ1geLhaucrTQsuREX9oM3l+fV4v3MCknvrvSePL5w+4Jvxc0nZnmbnZ08LcO0ZlvL"
    "kn2vykIXOocxvH/K3BKmk6HHYK6Wq206f51tz2GdLq5589xCtpjtOSTzXCNy1sbgu/cDC76JtUrY39/Obb9Qc9r7nV2h"
    "rR47FneIWO3aLJ6YIHhyVyCv/eWMwGUbPyWHV/rGPbu8Y5flPh+phplum7KXxzf8K3igXKntw7DrWn1i0PlmUaVu5mvu"
    "Lzw+SpvxGq5LZ5r8NXHpE5nD/gt3qua/FTHsW+o+a6X6gXMm65kduSsauq4cfbByboVE4OJp7VfWPvSZ81moWUE9e4bt"
    "rO37mDUt36XUHnDb+V2zu/X3lX2We35dLu6ao3nLewPn2XsROy95TL9xOGnZmXkHkj7l9tdMenLy7kGPFefbTWYt2/zb"
    "/O6vwlMddWcNYr7z9nGmrWVbdfihqH+9tGGB3f4+gZZ5R78+cWvij6/uT2JZqTc1SYFto/QmWYvm7Un7xO7xzar5PVeQ"
    "Y92h4uJYwWlXfjvvkW3eNe/GAlD6ALU9WHGkH5bRLDTiyw/RYE8pNhzyicUKmSUKmcWjITVy0wcbnvKDbTSIRjTgBOId"
    "U0w7GPGkHzjnQPPbLs9bjOi0ALq6IQJAfnbLz0lJLRpNB7gAFxA3yBem4kofoHJlNYH0gaxekfVWrn/UY6OnUQcO3p3n"
    "8SdVW9Bput3MHy7v/kW3t/4QJ+Se6Tb0TSE+iUmpOXolFSWjSQFn+cApflEYV/pgh46d4ksfjEO0/ACBosTy0USABwAA"
    "r9F3Xg==";

TEST(StoredFormatTest, FilesOfOthersOpen) {
  const std::string packed = FormatToStr(kStored, kFormatMime64);
  std::vector<uint8_t> bytes;
  ZLIBDecompressBuf({reinterpret_cast<const uint8_t*>(packed.data()), packed.size()}, bytes, 6264,
                    6264);
  const base::testing::TemporaryFolder folder;
  base::WriteFileSafely(folder / "doc.zel", {reinterpret_cast<char*>(bytes.data()), bytes.size()});

  TSingleFileSystem container(folder / "doc.zel", fmOpenReadWrite);
  std::string expected;
  for (int i = 0; i < 60; ++i) expected += "Label text ";
  EXPECT_EQ(Get(container, "Folder\\Label.txt", "own"), expected);
  EXPECT_EQ(Get(container, "raw"), "as it is");
  EXPECT_EQ(container.FileGetAttr("raw"), faReadOnly);
  EXPECT_FALSE(container.IsPasswordValid("Folder\\Label.txt", "other"));
}

}  // namespace
}  // namespace orv
