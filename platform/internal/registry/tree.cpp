#include "platform/internal/registry/tree.h"

#include <algorithm>

#include "platform/names.h"

namespace platform {
namespace {

// Removes the first name from the path and returns it. Returns an empty text at the end. Empty
// names are skipped.
std::u16string_view TakeName(std::u16string_view& path) {
  while (!path.empty() && path.front() == u'\\') path.remove_prefix(1);
  const std::u16string_view name = path.substr(0, path.find(u'\\'));
  path.remove_prefix(name.size());
  return name;
}

}  // namespace

bool IsRegistryPath(std::u16string_view path) {
  constexpr int kDeepest = 512;  // because trees are processed recursively
  return std::count(path.begin(), path.end(), u'\\') < kDeepest &&
         std::none_of(path.begin(), path.end(), [](char16_t letter) { return letter < u' '; }) &&
         !TakeName(path).empty();
}

const RegistryNode* RegistryNode::Find(std::u16string_view path) const {
  const RegistryNode* node = this;
  for (auto name = TakeName(path); !name.empty(); name = TakeName(path)) {
    const auto found = node->Subkeys.find(FoldName(name));
    if (found == node->Subkeys.end()) return nullptr;
    node = found->second.get();
  }
  return node;
}

RegistryNode& RegistryNode::Create(std::u16string_view path) {
  RegistryNode* node = this;
  for (auto name = TakeName(path); !name.empty(); name = TakeName(path)) {
    auto& subkey = node->Subkeys[FoldName(name)];
    if (!subkey) {
      subkey = std::make_unique<RegistryNode>();
      subkey->Name = name;
    }
    node = subkey.get();
  }
  return *node;
}

bool RegistryNode::Remove(std::u16string_view path) {
  while (!path.empty() && path.back() == u'\\') path.remove_suffix(1);
  const size_t cut = path.rfind(u'\\');
  const bool top = cut == path.npos;
  auto* const parent = const_cast<RegistryNode*>(Find(top ? u"" : path.substr(0, cut)));
  return parent && parent->Subkeys.erase(FoldName(top ? path : path.substr(cut + 1))) > 0;
}

}  // namespace platform
