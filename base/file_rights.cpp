#include "base/file_rights.h"

#include <linux/limits.h>
#include <linux/posix_acl.h>
#include <linux/posix_acl_xattr.h>
#include <sys/stat.h>
#include <sys/xattr.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>
#include <string>
#include <tuple>
#include <vector>

namespace base {
namespace {

// An access control list as the system stores it: a header, then the entries sorted by their tags.
constexpr char kAttribute[] = "system.posix_acl_access";
using Entry = posix_acl_xattr_entry;
using AccessList = std::vector<Entry>;

// Returns the file's access control list. It is empty when the file has only its mode.
AccessList ReadAccessList(const std::filesystem::path& file) {
  std::string bytes(XATTR_SIZE_MAX, '\0');
  const ssize_t size = getxattr(file.c_str(), kAttribute, bytes.data(), bytes.size());
  constexpr ssize_t kHeader = sizeof(posix_acl_xattr_header);
  // A list with only the owner, the group and others repeats the mode. Only a longer list has a
  // mask.
  constexpr ssize_t kModeEntries = 3 * sizeof(Entry);
  if (size <= kHeader + kModeEntries) return {};
  AccessList list((size - kHeader) / sizeof(Entry));
  std::memcpy(list.data(), &bytes[kHeader], list.size() * sizeof(Entry));
  return list;
}

void WriteAccessList(int descriptor, const AccessList& list) {
  const posix_acl_xattr_header header{POSIX_ACL_XATTR_VERSION};
  std::string bytes(reinterpret_cast<const char*>(&header), sizeof header);
  bytes.append(reinterpret_cast<const char*>(list.data()), list.size() * sizeof(Entry));
  fsetxattr(descriptor, kAttribute, bytes.data(), bytes.size(), 0);
}

// Returns the permissions of the first entry with this tag, which must be in the list.
uint16_t& PermissionsOf(AccessList& list, int tag) {
  return std::ranges::find(list, tag, &Entry::e_tag)->e_perm;
}

// Gives the named user or group `id` the permissions that the unnamed entry now grants.
void AddByName(AccessList& list, int unnamedTag, uint16_t tag, uint32_t id) {
  std::erase_if(list, [&](const Entry& entry) { return entry.e_tag == tag && entry.e_id == id; });
  list.push_back({tag, PermissionsOf(list, unnamedTag), id});
}

// Returns whether the list's mask limits this entry: it does not apply to the owner and to others.
bool IsLimited(const Entry& entry) {
  return (entry.e_tag & (ACL_USER | ACL_GROUP_OBJ | ACL_GROUP)) != 0;
}

void NameFormerOwner(AccessList& list, const struct stat& old, bool keepsGroup) {
  // The mask will grow to the former owner's permissions. So that nobody else gains any, it is
  // first applied to the entries themselves.
  const uint16_t mask = PermissionsOf(list, ACL_MASK);
  for (Entry& entry : list)
    if (IsLimited(entry)) entry.e_perm &= mask;

  AddByName(list, ACL_USER_OBJ, ACL_USER, old.st_uid);
  if (!keepsGroup) {
    AddByName(list, ACL_GROUP_OBJ, ACL_GROUP, old.st_gid);
    PermissionsOf(list, ACL_GROUP_OBJ) = PermissionsOf(list, ACL_OTHER);
  }
  for (const Entry& entry : list)
    if (IsLimited(entry)) PermissionsOf(list, ACL_MASK) |= entry.e_perm;
  std::ranges::sort(list, {},
                    [](const Entry& entry) { return std::tuple(entry.e_tag, entry.e_id); });
}

}  // namespace

void CopyRights(const std::filesystem::path& source, int descriptor) {
  struct stat old {};
  if (stat(source.c_str(), &old) != 0) return;
  mode_t mode = old.st_mode & 07777;
  const bool keepsOwner = fchown(descriptor, old.st_uid, old.st_gid) == 0;
  const bool keepsGroup = keepsOwner || fchown(descriptor, -1, old.st_gid) == 0;
  if (!keepsOwner) mode &= 0777;
  AccessList list = ReadAccessList(source);
  if (list.empty()) {
    // If the file cannot keep its group, the user's own group gets only the permissions of
    // everybody.
    if (!keepsGroup) mode = (mode & ~S_IRWXG) | (mode & S_IRWXO) << 3;
    fremovexattr(descriptor, kAttribute);  // some folders give new files a list
    fchmod(descriptor, mode);
    return;
  }
  if (!keepsOwner) NameFormerOwner(list, old, keepsGroup);
  fchmod(descriptor, mode);
  WriteAccessList(descriptor, list);
}

}  // namespace base
