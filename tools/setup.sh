# Sourced by ./play and ./test: makes sure that the programs and system libraries they need are there.

export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_CLI_UI_LANGUAGE=en
# Otherwise .NET itself wants the ICU library, which a fresh machine lacks. Neither build nor game use it.
export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1

sdks=$(dotnet --list-sdks 2> /dev/null) || true
if [ -z "$sdks" ]; then
    echo "The .NET 10 SDK is missing: https://dotnet.microsoft.com/download" >&2
    exit 1
fi

# The built programs look for .NET only in its usual places. Each line is "VERSION [FOLDER/sdk]"; `dotnet` itself may be a script that lies elsewhere.
if [ -z "${DOTNET_ROOT:-}" ]; then
    newest=${sdks##*$'\n'}
    newest=${newest#*\[}
    export DOTNET_ROOT=${newest%/sdk]}
fi

# need_packages NAME ...: installs the Debian packages that are missing, or says what to type. Since 2024 some are called NAMEt64.
need_packages() {
    command -v dpkg-query > /dev/null || return 0

    # One question for all of them, since each takes 30 ms.
    local installed missing=() name i log=/tmp/tarvex-apt.log advice
    installed=$(dpkg-query -W -f=' ${Package} ${Status}\n' "$@" "${@/%/t64}" 2> /dev/null) || true
    for name in "$@"; do
        [[ $installed == *" $name install ok installed"* || $installed == *" ${name}t64 install ok installed"* ]] || missing+=("$name")
    done
    [ ${#missing[@]} -eq 0 ] && return 0

    if [ "$(id -u)" -eq 0 ]; then
        echo "Installing ${missing[*]} ..."
        apt-get update -qq > $log 2>&1 || true
    fi

    # Only now: a fresh system knows no names at all before the update.
    for i in "${!missing[@]}"; do
        ! apt-cache show "${missing[i]}t64" > /dev/null 2>&1 || missing[i]+=t64
    done

    if [ "$(id -u)" -eq 0 ]; then
        DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >> $log 2>&1 && return 0
        tail -n 5 $log >&2
    fi

    advice="install ${missing[*]}"
    compgen -G '/var/lib/apt/lists/*_Packages*' > /dev/null || advice=update
    echo "Some system packages are missing. Please type: sudo apt-get $advice" >&2
    exit 1
}

# leave_root COMMAND ...: only packages need root, so whatever was started with `sudo` goes on under the user's own login. Otherwise the next build
# would need root, too, and the player's account would lie in root's home.
leave_root() {
    [ "$(id -u)" -eq 0 ] && [ "${SUDO_UID:-0}" -ne 0 ] || return 0
    # Unless the project lies where only root can read it.
    sudo -u "$SUDO_USER" test -r "$PWD/tools/setup.sh" || return 0
    mkdir -p artifacts
    chown -R "$SUDO_UID:$SUDO_GID" artifacts

    # Data of games and servers that ran as root comes along, unless the user has some already.
    local old new
    new=$(sudo -H -u "$SUDO_USER" sh -c 'mkdir -p ~/.local/share && cd ~/.local/share && pwd')
    for old in ~root/.local/share/{tarvex,tarvex-server}; do
        if [ -e "$old" ] && [ ! -e "$new/${old##*/}" ]; then
            cp -r "$old" "$new/"
            chown -R "$SUDO_UID:$SUDO_GID" "$new/${old##*/}"
        fi
    done

    # Programs find the sound server by this folder.
    exec sudo -H -u "$SUDO_USER" env XDG_RUNTIME_DIR="/run/user/$SUDO_UID" "$@"
}

# build_alone COMMAND ...: waits for any other build, since all share artifacts/obj. The system releases the lock of a build that was killed.
# In Perl, because a Mac has no `flock`.
build_alone() {
    perl -e 'open my $us, "<&=9"; flock $us, 6 or do { -t STDERR and warn "Waiting for another build ...\n"; flock $us, 2 }' || true
    "$@" 9<&-
} 9< tools/setup.sh

# What the window needs at run time.
window_packages=(libgl1 libgl1-mesa-dri libx11-6 libxrandr2 libxinerama1 libxcursor1 libxi6 libasound2)
