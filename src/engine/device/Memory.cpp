#include "engine/device/Memory.h"

#ifdef __GLIBC__
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>
#endif

namespace engine {

void Memory::UseLargePages() {
#ifdef __GLIBC__
  constexpr int megabyte = 1 << 20;
  constexpr uintptr_t page = 2 * megabyte;
  // One piece that holds what a start needs. It takes real memory only where it is used.
  mallopt(M_TOP_PAD, 160 * megabyte);
  mallopt(M_TRIM_THRESHOLD, 320 * megabyte);
  mallopt(M_MMAP_THRESHOLD, 32 * megabyte);
  auto end = [] { return reinterpret_cast<uintptr_t>(sbrk(0)); };
  uintptr_t first = (end() + page - 1) / page * page;
  void* volatile any = std::malloc(megabyte);  // volatile, or the compiler leaves both out
  std::free(any);
  if (end() > first) madvise(reinterpret_cast<void*>(first), end() - first, MADV_HUGEPAGE);
  mallopt(M_TOP_PAD, megabyte);
#endif
}

}  // namespace engine
