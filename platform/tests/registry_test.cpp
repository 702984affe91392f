#include "platform/registry.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"

namespace platform {
namespace {

using base::testing::TemporaryRoot;

constexpr char16_t kKey[] = u"HKEY_LOCAL_MACHINE\\Print\\Ports\\LAN1";

TEST(Registry, KeepsEveryKindOfValue) {
  const TemporaryRoot root;
  const std::string bytes("\0\xff\n\"", 4);
  const std::u16string text = u"10.0.0.7 \"Büro\\Etikett\"\r\n\xd800";
  EXPECT_EQ(WriteRegistry(kKey, u"PortNumber", RegistryValue::Dword(9100)), 0u);
  EXPECT_EQ(WriteRegistry(kKey, u"Data", RegistryValue::Binary(bytes.data(), bytes.size())), 0u);
  EXPECT_EQ(WriteRegistry(kKey, u"a=b", RegistryValue::Text(text)), 0u);
  // A caller may pass a whole fixed-size field. Everything behind the terminator must be ignored.
  const std::u16string field = std::u16string(u"COM1:") + u'\0' + u"rubbish";
  EXPECT_EQ(
      WriteRegistry(kKey, u"Port", {REG_SZ, {reinterpret_cast<const char*>(field.data()), 26}}),
      0u);

  // Replacing the file makes the registry read it again, so this tests the stored values.
  const auto file = root / "registry";
  base::WriteFileSafely(file, base::ReadWholeFile(file));
  EXPECT_EQ(ReadRegistry(u"hkey_local_machine\\PRINT\\ports\\lan1\\", u"portnumber")->AsDword(),
            9100u);
  EXPECT_EQ(ReadRegistry(kKey, u"Data")->Data, bytes);
  EXPECT_EQ(ReadRegistry(kKey, u"a=b")->AsText(), text);
  EXPECT_EQ(ReadRegistry(kKey, u"Port")->AsText(), u"COM1:");
  EXPECT_EQ(ReadRegistry(kKey, u"Port")->Data.size(), 12u);
}

TEST(Registry, ListsAndDeletesKeys) {
  const TemporaryRoot root;
  for (const char16_t* const name : {u"lan2", u"LAN10", u"COM1:"})
    WriteRegistry(std::u16string(u"HKEY_CURRENT_USER\\Ports\\") + name, u"Kind",
                  RegistryValue::Dword(5));
  EXPECT_EQ(RegistrySubkeys(u"HKEY_CURRENT_USER\\Ports"),
            (std::vector<std::u16string>{u"COM1:", u"LAN10", u"lan2"}));
  EXPECT_EQ(DeleteRegistryKey(u"HKEY_CURRENT_USER\\Ports\\Lan2\\"), 0u);
  EXPECT_FALSE(RegistryKeyExists(u"HKEY_CURRENT_USER\\Ports\\lan2"));
  EXPECT_EQ(DeleteRegistryKey(u"HKEY_CURRENT_USER\\Ports"), 0u);
  EXPECT_FALSE(ReadRegistry(u"HKEY_CURRENT_USER\\Ports\\LAN10", u"Kind"));
  EXPECT_NE(DeleteRegistryKey(u"HKEY_CURRENT_USER\\Ports"), 0u);
}

TEST(Registry, ReadsWhatWasEditedByHandAndKeepsWhatItCannotRead) {
  const TemporaryRoot root;
  const std::string edited =
      "; ports\r\n[HKEY_LOCAL_MACHINE\\Print\\Ports\\LAN1]\r\n\"Logging\"=dword:1\r\n"
      "\"Broken\"=dword:one\r\n\"Odd\"=hex3:012\r\nrubbish\r\n\"IPAddress\"=\"10.0.0.7\"\r\n";
  base::WriteFileSafely(root / "registry", edited);
  EXPECT_EQ(ReadRegistry(kKey, u"Logging")->AsDword(), 1u);
  EXPECT_EQ(ReadRegistry(kKey, u"IPAddress")->AsText(), u"10.0.0.7");
  EXPECT_FALSE(ReadRegistry(kKey, u"Broken"));
  WriteRegistry(kKey, u"Logging", RegistryValue::Dword(0));
  EXPECT_EQ(base::ReadWholeFile(root / "registry.damaged"), edited);
  EXPECT_EQ(ReadRegistry(kKey, u"IPAddress")->AsText(), u"10.0.0.7");
}

TEST(Registry, ProgramsThatWriteAtOnceLoseNothing) {
  constexpr int kPrograms = 4, kValues = 25;
  const TemporaryRoot root;
  for (int program = 0; program < kPrograms; ++program) {
    if (fork() != 0) continue;
    for (int i = 0; i < kValues; ++i)
      WriteRegistry(kKey, std::u16string(1, u'a' + program) + std::u16string(1, u'a' + i),
                    RegistryValue::Dword(i));
    _exit(0);
  }
  while (wait(nullptr) > 0) {
  }
  for (int program = 0; program < kPrograms; ++program)
    for (int i = 0; i < kValues; ++i)
      EXPECT_TRUE(
          ReadRegistry(kKey, std::u16string(1, u'a' + program) + std::u16string(1, u'a' + i)));
}

}  // namespace
}  // namespace platform
