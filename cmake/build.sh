# Functions that `run` and `test` use to install packages and to build.

# The suffix of the Clang packages and commands that `test` uses. It is empty on systems that are newer than Debian 13.
clang_suffix=
# The default version of Clang in Debian 12 is too old.
if grep -qsx 'VERSION_ID="12"' /etc/os-release; then clang_suffix=-16; fi
# On Debian 13, earlier versions of this script have only installed the packages with this suffix.
if grep -qsx 'VERSION_ID="13"' /etc/os-release; then clang_suffix=-19; fi

# Installs Clang and the packages of cmake/packages.txt if they are missing. Root rights are needed only if a package is
# missing.
install_packages() {
    local missing
    missing=$(comm -23 \
        <(printf '%s\n' clang$clang_suffix libc++{,abi}$clang_suffix-dev | sort - cmake/packages.txt) \
        <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p' | sort))
    [ -n "$missing" ] || return 0
    echo "Installing missing packages:" $missing
    local root=()
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || { echo "This requires root or sudo. Install the packages yourself, then start again." >&2; exit 1; }
        root=(sudo)
    fi
    local log
    log=$(mktemp)
    if ! { "${root[@]}" apt-get update -q &&
           "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -qy --no-install-recommends $missing; } \
           >"$log" 2>&1 </dev/null; then
        cat "$log" >&2
        echo "The packages could not be installed." >&2
        exit 1
    fi
    rm "$log"
}

# build FOLDER TARGET [CMAKE OPTIONS]: configures the build folder and builds the target. Waits while another `run` or
# `test` uses the same folder.
build() {
    local folder=$1 target=$2
    shift 2
    mkdir -p "$folder"
    exec 9<"$folder"
    # `flock` returns 1 if another process has the lock, and a higher number if the drive does not support locks.
    flock --nonblock 9 2>/dev/null || [ $? != 1 ] || { echo "Waiting for another build in $folder."; flock 9; }
    if ! grep -qsxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "$folder/CMakeCache.txt"; then
        echo "Building in $folder. The first build takes a few minutes."
        set -- --fresh "$@" # the cache contains the old path if the project folder was moved
    fi
    cmake -G Ninja -B "$folder" "$@" >"$folder.log" 2>&1 || { cat "$folder.log" >&2; exit 1; }
    rm "$folder.log"
    cmake --build "$folder" --target "$target" || { echo "The build failed." >&2; exit 1; }
    exec 9<&- # releases the lock, because programs that are started later would inherit it
}
