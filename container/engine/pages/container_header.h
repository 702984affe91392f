// The first bytes of a container, and of each of its pages.
#pragma once

#include <cstdint>

#include "container/ciphers/password_header.h"

namespace orv {

inline constexpr int32_t MIN_PAGE_SIZE = 544;  // has room for one directory element

// The only content of page 0.
struct TSingleFileHeader {
  char Signature[8];
  uint32_t CRC;  // check value of all following members
  float Version;
  int32_t PageSize;
  int32_t ExtentPageCount;
  int32_t HDRPageCount;  // pages before the first extent, always 1
  int32_t GAMPageCount;
  int32_t PFSPageCount;
  int32_t DIRPageCount;
  int32_t DIRFirstPageNo;    // 0 while there is no directory
  int32_t DIRElementsCount;  // includes deleted elements
  int32_t TOTALPageCount;    // page 0 included
  TPasswordHeader PasswordHeader;
  uint8_t EncMethod;         // 1: the container has a password
  uint8_t CompressionLevel;  // of new entries
  uint8_t Reserved[30];
};
static_assert(sizeof(TSingleFileHeader) == 256);

enum class TPageType : uint8_t { Directory = 1, Gam, Sgam, Pfs, PageMap, EntryData };

struct TPageHeader {
  int32_t NextPageNo = -1;
  uint32_t CRC = 0;  // of the data as stored
  TPageType PageType{};
  uint8_t EncType = 0;
  uint8_t CrcType = 0;
  uint8_t reserved1 = 0;
  uint8_t reserved2[20] = {};
};
static_assert(sizeof(TPageHeader) == 32);

}  // namespace orv
