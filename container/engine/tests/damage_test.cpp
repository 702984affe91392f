// Tests files with changed or missing bytes, whether by accident or by intent. Each repetition of
// the test makes other changes, so --gtest_repeat searches further.
#include <gtest/gtest.h>
#include <sys/resource.h>

#include <cstring>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <random>

#include "base/little_endian.h"
#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "container/ciphers/check_values.h"
#include "container/engine/label/label_file.h"
#include "container/engine/tests/entries.h"
#include "container/engine/tests/pattern.h"

namespace orv {
namespace {

constexpr size_t kPageSize = 4096;
constexpr size_t kPagesStart = sizeof(TSFSHugeFilePartitionHeader);

// Returns a random number, often one at a limit where code tends to fail.
uint32_t AwkwardNumber(std::mt19937& random) {
  constexpr uint32_t kNumbers[] = {0,          1,          2,          0x7FFFFFFF,
                                   0x80000000, 0xFFFFFFFF, 0xFFFFFFFE, 100'000};
  const uint32_t any = random();
  return any % 3 == 0 ? any : any % 3 == 1 ? any % 64 : kNumbers[any % std::size(kNumbers)];
}

// Recalculates the checksums, as the author of a malicious file would.
void MendCheckValues(std::string& bytes) {
  const auto words = [&](size_t from, size_t size) {
    return CountCRC({reinterpret_cast<const uint8_t*>(bytes.data()) + from, size}, 0);
  };
  if (bytes.size() < kPagesStart + sizeof(TSingleFileHeader)) return;
  base::StoreLe<uint32_t>(&bytes[kPagesStart + 8], words(kPagesStart + 12, 244));
  for (size_t page = kPagesStart + kPageSize; page + kPageSize <= bytes.size(); page += kPageSize) {
    const bool isDirectory = bytes[page + 8] == 1;
    base::StoreLe<uint32_t>(&bytes[page + 4], words(page + 32, isDirectory ? 3584 : 4064));
  }
}

class DamageTest : public ::testing::Test {
 protected:
  DamageTest() : FPath(FFolder / "doc.zel") {}

  // Opens, reads and changes a file as programs do. Errors must end in an exception or a return
  // value.
  void Use(const std::string& bytes) {
    const std::clock_t before = std::clock();
    std::filesystem::remove_all(FFolder.Path());
    std::filesystem::create_directory(FFolder.Path());
    std::ofstream(FPath, std::ios::binary) << bytes;
    const auto attempt = [](auto work) {
      try {
        work();
      } catch (const std::exception&) {
        // An exception is the documented result for a bad file.
      }
    };
    attempt([&] {
      TzelSFS file;
      file.SetFilename(FPath);
      if (!file.LoadLayout()) return;
      file.SaveLayout(true);
    });
    attempt([&] {
      TSingleFileSystem container(FPath, fmOpenRead);
      container.OnPassword = TzelSFS::OnGetPassword;
      attempt([&] { ReadAll(container, "\\"); });
      attempt([&] { container.DiskFree(); });
    });
    attempt([&] {
      TSingleFileSystem container(FPath, fmOpenReadWrite);
      container.OnPassword = TzelSFS::OnGetPassword;
      std::string log;
      attempt([&] { TzelSFS::SetPreviewPicture(container, Pattern(20'000)); });
      attempt([&] { container.RenameFile("folder", "other\\folder"); });
      attempt([&] { container.Repair(log, true); });
      attempt([&] { ReadAll(container, "\\"); });
      attempt([&] { container.DeleteFolder("\\"); });
      attempt([&] { TSFSFileStream(container, "plain", fmOpenReadWrite).SetSize(70'000); });
    });
    EXPECT_LT(std::clock() - before, 20 * CLOCKS_PER_SEC);
  }

  static void ReadAll(TSingleFileSystem& container, const std::string& folder) {
    TSearchRec found;
    for (auto result = container.FindFirst(folder + "*.*", faAnyFile, found); result == kFound;
         result = container.FindNext(found)) {
      const std::string name = folder + found.Name;
      if (found.Attr & faDirectory) ReadAll(container, name + "\\");
      try {
        Get(container, name);
      } catch (const std::exception&) {
        // Go on, because the next entry may be intact.
      }
    }
  }

  std::string Document() {
    TzelSFS file;
    file.SetFilename(FPath);
    file.DBObjects = Pattern(30'000);
    file.LayoutProperties = file.History = file.PreviewImage = "<x/>";
    EXPECT_TRUE(file.SaveLayout(false));
    {
      TSingleFileSystem container(FPath, fmOpenReadWrite);
      container.ForceDirectories("folder\\inner");
      for (const char* const name : {"plain", "folder\\inner\\plain"})
        Put(container, name, std::string(1'100'000, 'x') + Pattern(10'000));
    }
    return base::ReadWholeFile(FPath);
  }

  base::testing::TemporaryFolder FFolder;
  std::string FPath;
  static inline unsigned FSeed = 0;
};

TEST_F(DamageTest, EndsInAnErrorAndNeverInACrash) {
  std::mt19937 random(++FSeed);
  const std::string whole = Document();
  for (int round = 0; round < 150; ++round) {
    std::string bytes = whole;
    const int changes = 1 + random() % 4;
    for (int i = 0; i < changes; ++i) {
      // Most changes hit the file's structure: headers, directory elements, the start of each page.
      const size_t page = random() % (bytes.size() / kPageSize);
      const size_t element = random() % 2 * (random() % 8) * sizeof(TDirectoryElement);
      const size_t offset = random() % 4 == 0 ? random() % kPageSize : element + random() % 64 * 4;
      const size_t at = std::min(bytes.size() - 4, kPagesStart + page * kPageSize + offset);
      if (random() % 4 == 0)
        bytes[at] = static_cast<char>(bytes[at] ^ (1 << random() % 8));
      else
        base::StoreLe<uint32_t>(&bytes[at], AwkwardNumber(random));
    }
    if (random() % 8 == 0) bytes.resize(random() % bytes.size());
    if (random() % 4 != 0) MendCheckValues(bytes);
    SCOPED_TRACE("seed " + std::to_string(FSeed) + ", round " + std::to_string(round));
    Use(bytes);
  }
}

}  // namespace
}  // namespace orv
