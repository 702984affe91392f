// Tests that a container survives when the process dies or the disk fills up in the middle of a
// change.
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/mman.h>
#include <sys/mount.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <fstream>
#include <random>

#include "base/safe_file.h"
#include "base/scope_guard.h"
#include "base/testing/temporary_root.h"
#include "container/engine/label/label_file.h"
#include "container/engine/tests/entries.h"
#include "container/engine/tests/pattern.h"

namespace orv {
namespace {

class CrashTest : public ::testing::Test {
 protected:
  CrashTest() : FPath(FFolder / "doc.zel") {
    void* const memory =
        mmap(nullptr, sizeof *FDone, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    FDone = new (memory) std::atomic<int>(0);
  }
  ~CrashTest() override { munmap(FDone, sizeof *FDone); }

  // Runs `work` in a child process that is killed after a random time.
  template <typename F>
  void RunAndKill(F work) {
    const pid_t child = fork();
    ASSERT_GE(child, 0);
    if (child == 0) {
      try {
        work();
      } catch (const std::exception& error) {
        write(STDERR_FILENO, error.what(), strlen(error.what()));
      }
      _exit(1);
    }
    usleep(std::uniform_int_distribution(500, 12'000)(FRandom));
    kill(child, SIGKILL);
    int status = 0;
    waitpid(child, &status, 0);
    ASSERT_TRUE(WIFSIGNALED(status)) << "ended on its own";
  }

  base::testing::TemporaryFolder FFolder;
  std::string FPath;
  std::mt19937 FRandom{20240229};
  std::atomic<int>* FDone;  // the number of completed changes, shared with the child process
};

TEST_F(CrashTest, ASaveLeavesTheOldOrTheNewDocument) {
  const auto save = [&](int version) {
    TzelSFS file;
    file.SetFilename(FPath);
    file.DBObjects = std::to_string(version) + Pattern(200'000 + version % 7 * 10'000, version);
    file.LayoutProperties = file.Devices = file.UserSettings = std::to_string(version);
    if (!file.SaveLayout(version % 3 == 0)) throw std::runtime_error(file.GetErrorMessage());
    *FDone = version;
  };
  save(1);
  for (int round = 0; round < 40; ++round) {
    RunAndKill([&] {
      for (int version = *FDone + 1;; ++version) save(version);
    });
    TzelSFS file;
    file.SetFilename(FPath);
    ASSERT_TRUE(file.LoadLayout()) << file.GetErrorMessage();
    const int version = std::stoi(*file.Devices);
    EXPECT_TRUE(version == *FDone || version == *FDone + 1);
    EXPECT_TRUE(file.DBObjects ==
                std::to_string(version) + Pattern(200'000 + version % 7 * 10'000, version));
    *FDone = version;
  }
}

// Change n creates entry n. Change n + 5 replaces it, and change n + 40 deletes it.
TEST_F(CrashTest, AGrowingContainerKeepsEveryEntry) {
  constexpr int kReplacedAfter = 5;
  constexpr int kDeletedAfter = 40;
  const auto name = [](int number) { return "entry " + std::to_string(number); };
  const auto content = [](int number, bool replaced) {
    return Pattern(number % 9 == 0 ? 60'000 : number * 7919 % 3000, replaced ? number + 1 : number);
  };
  const auto store = [&](TSingleFileSystem& container, int number, bool replaced) {
    PutWhole(container, name(number), content(number, replaced), number % 2 ? "pw" : "");
  };
  for (const int pageSize : {4096, 1024}) {
    *FDone = 0;
    TSingleFileSystem(FPath, fmCreate, {.Geometry = {.PageSize = pageSize}});
    for (int round = 0; round < 40; ++round) {
      RunAndKill([&] {
        TSingleFileSystem container(FPath, fmOpenReadWrite);
        for (int change = *FDone + 1;; ++change) {
          store(container, change, false);
          if (change > kReplacedAfter) store(container, change - kReplacedAfter, true);
          container.DeleteFile(name(change - kDeletedAfter));
          *FDone = change;
        }
      });
      TSingleFileSystem container(FPath, fmOpenReadWrite);
      for (int number = std::max(1, *FDone - kDeletedAfter + 2); number <= *FDone; ++number) {
        const std::string stored = Get(container, name(number), number % 2 ? "pw" : "");
        const bool replaced = number <= *FDone - kReplacedAfter;
        ASSERT_TRUE(stored == content(number, replaced) || stored == content(number, true))
            << number << " of " << *FDone << " in round " << round;
      }
    }
  }
}

TEST_F(CrashTest, APageInUseCanBeReadAtEveryMoment) {
  // The page spans two memory pages, which the kernel writes to the file one after the other.
  constexpr int kPageSize = 3776;
  TPageFileManager file(FPath, fmCreate, "", "", "", false, {.PageSize = kPageSize});
  std::vector<uint8_t> data(file.PageDataSize());
  TPageHeader header;
  ASSERT_TRUE(file.RewritePage(1, header, data));
  for (int round = 0; round < 100; ++round) {
    RunAndKill([&] {
      for (uint8_t i = 0;; ++i) {
        data.front() = data.back() = i;
        file.RewritePage(1, header, data);
      }
    });
    ASSERT_TRUE(file.ReadPage(1, header, data)) << round;
  }
}

// A folder on a RAM disk of a few megabytes. Without the right to mount one, the file size is
// limited instead.
class SmallDrive {
 public:
  SmallDrive(const std::filesystem::path& folder, int64_t size) : FFolder(folder), FSize(size) {
    std::filesystem::create_directory(folder);
    const std::string options = "size=" + std::to_string(size);
    FMounted = mount("tmpfs", folder.c_str(), "tmpfs", 0, options.c_str()) == 0;
    getrlimit(RLIMIT_FSIZE, &FOldLimit);
    signal(SIGXFSZ, SIG_IGN);
  }
  ~SmallDrive() {
    SetRoom(FSize);
    if (FMounted) umount(FFolder.c_str());
  }

  // Sets how many bytes can still be written.
  void SetRoom(int64_t bytes) {
    if (!FMounted) {
      const rlimit limit{bytes < FSize ? rlim_t(bytes) : FOldLimit.rlim_cur, FOldLimit.rlim_max};
      setrlimit(RLIMIT_FSIZE, &limit);
      return;
    }
    const auto filler = FFolder / "filler";
    std::filesystem::remove(filler);
    if (bytes >= FSize) return;
    const auto free = static_cast<int64_t>(std::filesystem::space(FFolder).available);
    std::ofstream(filler) << std::string(std::max<int64_t>(free - bytes, 0), '\0');
  }

 private:
  std::filesystem::path FFolder;
  int64_t FSize;
  bool FMounted = false;
  rlimit FOldLimit{};
};

TEST_F(CrashTest, AFullDiskLeavesTheOldDocumentAndSaysSo) {
  constexpr int64_t kSize = 4 << 20;
  SmallDrive drive(FFolder / "drive", kSize);
  TzelSFS file;
  const std::string path = FFolder / "drive/doc.zel";
  file.SetFilename(path);
  file.DBObjects = file.LayoutProperties = Pattern(100'000);
  ASSERT_TRUE(file.SaveLayout(false));
  const std::string saved = base::ReadWholeFile(path);
  file.DBObjects = Pattern(600'000, 2);
  for (int64_t room = 0; room < 250'000; room += 17'000) {
    drive.SetRoom(room);
    EXPECT_FALSE(file.SaveLayout(false)) << room;
    EXPECT_NE(file.GetErrorMessage(), "");
    drive.SetRoom(kSize);
    EXPECT_TRUE(base::ReadWholeFile(path) == saved) << room;
  }
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(FFolder / "drive"), {}), 1);
  EXPECT_TRUE(file.SaveLayout(false));
}

TEST_F(CrashTest, AContainerThatCannotGrowGoesOnAsItWas) {
  constexpr int kDeleted = 10;
  constexpr int64_t kSize = 3 << 20;
  SmallDrive drive(FFolder / "drive", kSize);
  for (const int pageSize : {4096, 544}) {
    const std::string path = FFolder / "drive/doc.zel";
    TSingleFileSystem container(path, fmCreate, {.Geometry = {.PageSize = pageSize}});
    int full = 0;
    container.OnDiskFull = [&] { ++full; };
    int stored = 0;
    const auto put = [&](int number) {
      PutWhole(container, std::to_string(number), Pattern(30'011, number), "",
               TSFSCompressionLevel::sfsNone);
    };
    drive.SetRoom(kSize - 1);
    try {
      while (stored < 1000) put(stored), ++stored;
    } catch (const std::exception&) {
      // The disk is full. As soon as some space is freed, an entry can be replaced again.
      EXPECT_THROW(put(0), std::exception);
      for (int i = 1; i < kDeleted; ++i) EXPECT_TRUE(container.DeleteFile(std::to_string(i)));
      EXPECT_NO_THROW(put(0));
    }
    drive.SetRoom(kSize);
    EXPECT_GT(stored, 60);
    EXPECT_GT(full, 0);
    const auto check = [&](TSingleFileSystem& opened) {
      for (int i = 0; i < stored; i += i == 0 ? kDeleted : 1)
        EXPECT_TRUE(Get(opened, std::to_string(i)) == Pattern(30'011, i)) << i;
    };
    check(container);
    container.SaveToFile(FFolder / "copy.zel");
    TSingleFileSystem copy(FFolder / "copy.zel", fmOpenReadWrite);
    check(copy);
    put(1);
  }
}

TEST_F(CrashTest, ADriveThatIsGoneForAWhileCostsNoEntry) {
  signal(SIGXFSZ, SIG_IGN);
  rlimit limit{};
  getrlimit(RLIMIT_FSIZE, &limit);
  const auto setWritable = [&](bool writable) {
    const rlimit now{writable ? limit.rlim_cur : 0, limit.rlim_max};
    setrlimit(RLIMIT_FSIZE, &now);
  };
  constexpr int kNever = 101;
  TSingleFileSystem container(FPath, fmCreate);
  const auto store = [&](const char* name, int seed, int goneAt) {
    const base::ScopeGuard restore([&] { setWritable(true); });
    PutWhole(container, name, Pattern(1'200'000, seed), "", TSFSCompressionLevel::zlibFastest,
             [&](double percent) { setWritable(percent < goneAt); });
  };
  store("old", 1, kNever);
  // The disk fills up in the middle of the content, or when only the directory is left to write.
  for (const int goneAt : {30, 100}) {
    EXPECT_THROW(store("old", 2, goneAt), std::exception);
    EXPECT_THROW(store("new", 2, goneAt), std::exception);
    store("other", 3, kNever);  // would overwrite "old" if its pages had been freed by mistake
    EXPECT_FALSE(container.FileExists("new"));
    EXPECT_TRUE(Get(container, "old") == Pattern(1'200'000, 1));
  }
}

}  // namespace
}  // namespace orv
